using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;

namespace Backend;

/// <summary>On a server that others reach, each account has a name and a password.</summary>
static class Accounts
{
    const int LONGEST_NAME = 40;
    const int SHORTEST_PASSWORD = 8;

    const string WRONG = "page_account_wrong_message",
        TAKEN = "page_account_taken_message",
        SHORT = "page_account_short_message",
        WAIT = "page_account_wait_message",
        QUEUE = "page_account_queue_message",
        UNWRITTEN = "page_account_unwritten_message";

    static readonly PasswordHasher<string> Hasher = new();

    /// <summary>Takes as long to refuse as a real one.</summary>
    static readonly Lazy<string> Nobodys = new(static () => Hasher.HashPassword("", Guid.NewGuid().ToString()));

    /// <summary>Never all: those who play go on meanwhile. Eight are enough for a school that comes all at once.</summary>
    public static int CoresForSums { get; } = Math.Clamp(Environment.ProcessorCount * 3 / 4, 1, 8);

    static readonly Line Cores = new(CoresForSums);

    public static bool HasPassword(Database data, string account) => data.Number($"select count(*) from accounts where id = {account}") > 0;

    /// <summary>Somebody has shown a password. As soon as there is another one, that is worth nothing.</summary>
    public sealed record Entry(string Account, string Password)
    {
        public bool IsGood(Database data) =>
            data.Number($"select count(*) from accounts where id = {Account} and password = {Password}") > 0;
    }

    /// <summary>Signs somebody in, or makes an account for them. Without one, the fault is a text to show.</summary>
    public static async Task<(Entry? Entry, string Fault)> Enter(HttpContext caller, Database data)
    {
        try
        {
            return await TryToEnter(caller, data);
        }
        catch (Exception e) when (Database.IsOfFile(e))
        {
            data.Report(caller, e);
            return (null, UNWRITTEN);
        }
    }

    static async Task<(Entry? Entry, string Fault)> TryToEnter(HttpContext caller, Database data)
    {
        var form = await caller.Request.ReadFields();
        string name = Folded(form["name"].ToString()),
            password = form["password"].ToString();
        // Whoever was told that somebody has this name, and keeps to it, is that somebody.
        bool isNew = form.ContainsKey("new") && Folded(form["taken"].ToString()) != name,
            isFromHere = caller.Site().IsFromHere(caller.Connection);
        var limits = caller.Limits();
        // Passwords are meant to take their time. Nobody else's turn waits for that.
        var (known, hash, earlier) = await data.InTurnOf<(string?, string?, string?)>(caller, () =>
        {
            var found = data.Read($"select id, password from accounts where name = {name}", static row =>
                (row.GetString(0), row.GetString(1))
            );
            return new(found is [var (id, hash)] ? (id, hash, null) : (null, null, WithoutPassword(data, name)));
        });
        // Whoever has played on this machine before others reached the server chooses a password now.
        if (earlier != null ? !isFromHere : !isNew)
            return await IsTheirs(caller, name, hash, password) switch
            {
                null => (null, WAIT),
                true => (new(known!, hash!), ""),
                false => (null, isNew ? TAKEN : WRONG),
            };
        if (known != null)
            return (null, TAKEN);
        if (name.Length is 0 or > LONGEST_NAME || password.Length < SHORTEST_PASSWORD)
            return (null, SHORT);
        if (!limits.Accounts.Allows(Site.PlaceOf(caller.Connection)))
            return (null, QUEUE);
        using var turn = await limits.Sums.Wait(caller);
        string account = earlier ?? "account-" + Guid.NewGuid().ToString("N"),
            chosen = await InPeace(caller, () => Hasher.HashPassword("", password));
        int made = await data.InTurnOf<int>(caller, () =>
            new(data.Write($"insert or ignore into accounts (id, name, password) values ({account}, {name}, {chosen})"))
        );
        limits.NotePassword(caller, isRight: made > 0);
        return made > 0 ? (new(account, chosen), "") : (null, TAKEN);
    }

    /// <summary>Nothing for those who have to wait first.</summary>
    static async Task<bool?> IsTheirs(HttpContext caller, string name, string? hash, string password)
    {
        var limits = caller.Limits();
        using var turn = await limits.Sums.Wait(caller);
        if (!limits.MayGuess(caller) || !limits.Passwords.Allows($"{Site.PlaceOf(caller.Connection)} {name}"))
            return null;
        bool isRight =
            await InPeace(caller, () => Hasher.VerifyHashedPassword("", hash ?? Nobodys.Value, password))
                != PasswordVerificationResult.Failed
            && hash != null;
        limits.NotePassword(caller, isRight);
        return isRight;
    }

    /// <summary>
    /// On a thread of its own. Somebody may guess from many places without end: whoever comes from one where those who try also get in is next.
    /// </summary>
    static async Task<T> InPeace<T>(HttpContext caller, Func<T> work)
    {
        await Cores.Wait(caller.Limits().Doubt(caller), caller.RequestAborted);
        try
        {
            return await Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        }
        finally
        {
            Cores.Release();
        }
    }

    static string Folded(string name) => Players.Folded(name.Trim().Normalize());

    /// <summary>Chooses a new password for an account, and lets all its games sign in again. Nothing if there is none of this name.</summary>
    public static string? Renew(Database data, string name)
    {
        // Without letters that look like others.
        string password = RandomNumberGenerator.GetString("abcdefghijkmnpqrstuvwxyz23456789", 3 * SHORTEST_PASSWORD / 2),
            chosen = Hasher.HashPassword("", password);
        var found = data.Read($"update accounts set password = {chosen} where name = {Folded(name)} returning id", static row =>
            row.GetString(0)
        );
        found.ForEach(account => Keys.EndAll(data, account));
        return found.Count > 0 ? password : null;
    }

    static string? WithoutPassword(Database data, string name) =>
        data.Read(
                $"""
                select account from players
                where found_by = {name} and account <> '' and account not in (select id from accounts)
                order by points desc limit 1
                """,
                static row => row.GetString(0)
            )
            .FirstOrDefault();

    /// <summary>It lists nobody. After a fault the cursor stands where something is to be mended, and Return presses the same button.</summary>
    public static IResult Ask(Texts texts, string name = "", string fault = "", bool isNew = false)
    {
        bool hasName = name != "" && fault != TAKEN;
        isNew &= fault != WRONG;
        string signIn = $"<button>{Page.Escape(texts["dialog_account_button_sign_in"])}</button>",
            join = $"<button name=\"new\" class=\"other\">{Page.Escape(texts["page_account_new"])}</button>";
        return Page.Show(
            texts["page_players_title"],
            $"""
            <p{(fault == "" ? "" : " role=\"alert\"")}>{Page.Escape(texts[fault == "" ? "page_account_message" : fault])}</p>
            {(fault is WRONG or TAKEN ? $"<p>{Page.Escape(texts["page_account_forgotten_message"])}</p>" : "")}
            <form method="post">
            {(fault == TAKEN ? $"<input name=\"taken\" type=\"hidden\" value=\"{Page.Escape(name)}\">" : "")}
            <label>{Page.Escape(texts["social_friends_button_name"])}
            <input name="name" value="{Page.Escape(name)}" maxlength="{LONGEST_NAME}" autocomplete="username" required{(
                hasName ? "" : " autofocus"
            )}></label>
            <label>{Page.Escape(texts["page_account_password"])}
            <input name="password" type="password" autocomplete="current-password" required{(
                hasName ? " autofocus" : ""
            )}></label>
            {(isNew ? $"<div class=\"turned\">{join}{signIn}</div>" : $"<div>{signIn}{join}</div>")}
            </form>
            """,
            """
            body { padding-top: 1vh } main { max-width: 560px; margin-top: 8px; padding-top: 20px }
            p { margin: 8px auto 16px; font-size: 20px; text-wrap: balance }
            label { display: block; text-align: left; margin: 0 0 18px; color: #8b7596; font-size: 18px }
            input { display: block; width: 100%; margin-top: 4px; padding: 12px 18px; border: 3px solid #e3d3bd; border-radius: 20px }
            input { font: inherit; font-size: 24px; color: #4a3158; background: #fff } input:focus { border-color: #35bbb4; outline: none }
            [role=alert] { background: #ffe3dc; color: #b23a2a; border-radius: 20px; padding: 12px 18px; margin: 0 0 18px }
            form div { display: flex; flex-wrap: wrap; gap: 18px } .turned { flex-direction: row-reverse }
            button { flex: 1 1 200px; padding: 14px; border: 0; border-radius: 24px; cursor: pointer }
            button { font: inherit; font-size: 22px; color: #fff; background: #4fb53c; box-shadow: 0 6px 0 #38872a }
            .other { background: #6a4bb8; box-shadow: 0 6px 0 #4a3286 } button:focus-visible { outline: 4px solid #ffd34d }
            button:active { transform: translateY(4px); box-shadow: 0 2px 0 #38872a }
            """
        );
    }
}
