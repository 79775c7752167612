using System.Net.Http.Headers;
using System.Reflection;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Varoland.Tests;

/// <summary>What stands in a field: as it is in addresses and forms, and as JSON says it.</summary>
public sealed record FieldValue(string Text, string Json)
{
    public static FieldValue Of(object value) =>
        new(Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture)!, JsonSerializer.Serialize(value));
}

/// <summary>Something that can be asked of the server, with all its fields, as the server itself has it.</summary>
public sealed class AnyRequest
{
    /// <summary>Forms say nowhere what they take.</summary>
    static readonly string[] InForms =
    [
        .. new[] { "name", "password", "new", "code", "code_verifier", "redirect_uri", "player_key" },
        .. new[] { "appVersion", "saveGameDate", "market", "level", "money", "state", "playedOn" },
    ];

    readonly string path;
    readonly ParameterInfo[] parameters;

    AnyRequest(RouteEndpoint endpoint, string method)
    {
        Method = method;
        path = endpoint.RoutePattern.RawText!;
        parameters = endpoint.Metadata.GetRequiredMetadata<MethodInfo>().GetParameters();
        IsForAll = endpoint.Metadata.GetMetadata<Backend.Keys.Access>()?.IsForAll ?? true;
    }

    public static List<AnyRequest> AllOf(Backend.GameServer server) =>
        [
            .. server
                .Requests.Cast<RouteEndpoint>()
                .SelectMany(static e =>
                    e.Metadata.GetRequiredMetadata<HttpMethodMetadata>().HttpMethods.Select(method => new AnyRequest(e, method))
                ),
        ];

    public string Method { get; }

    /// <summary>Nobody needs a key for it.</summary>
    public bool IsForAll { get; }

    public override string ToString() => $"{Method} {path}";

    /// <param name="valueOf">What to write into a field of this name and type; nothing leaves it out.</param>
    /// <param name="file">For those that take one.</param>
    public (HttpRequestMessage Request, string Signed) Write(Uri server, Func<string, Type, FieldValue?> valueOf, byte[] file)
    {
        string to = path,
            asked = "",
            signed = "";
        HttpContent? body = null;
        foreach (var parameter in parameters)
        {
            string name = parameter.Name!;
            var type = Nullable.GetUnderlyingType(parameter.ParameterType) ?? parameter.ParameterType;
            if (type == typeof(HttpContext) || type == typeof(Microsoft.AspNetCore.Http.HttpRequest))
            {
                if (Method == "POST" && body == null)
                    (body, signed) = path.Contains("savegame") ? Upload(valueOf, file) : (Form(valueOf), "");
            }
            else if (type == typeof(string) || type.IsPrimitive)
            {
                string? text = valueOf(name, type)?.Text;
                int at = to.IndexOf("{" + name, StringComparison.Ordinal);
                if (at >= 0)
                    to = to[..at] + Uri.EscapeDataString(text ?? "") + to[(to.IndexOf('}', at) + 1)..];
                else if (text != null)
                    asked += $"&{name}={Uri.EscapeDataString(text)}";
            }
            else if (type != typeof(HttpResponse))
            {
                var fields = type.GetProperties()
                    .Where(static p => p.CanWrite)
                    .Select(p => (p.Name, Value: valueOf(p.Name, p.PropertyType)));
                signed =
                    $"{{{string.Join(',', fields.Where(static f => f.Value != null).Select(static f => $"\"{f.Name}\":{f.Value!.Json}"))}}}";
                body = new StringContent(signed, Encoding.UTF8, "application/json");
            }
        }
        return (new(new(Method), new Uri(server, to + (asked == "" ? "" : "?" + asked[1..]))) { Content = body }, signed);
    }

    static (HttpContent, string) Upload(Func<string, Type, FieldValue?> valueOf, byte[] file)
    {
        var form = new MultipartFormDataContent { { new ByteArrayContent(file), "savegame", "data.zip" } };
        foreach (string name in InForms)
            if (valueOf(name, typeof(string)) is { } value)
                form.Add(new StringContent(value.Text), name);
        return (form, Security.Checksum(file).ToString());
    }

    static ByteArrayContent Form(Func<string, Type, FieldValue?> valueOf)
    {
        string all = string.Join(
            '&',
            InForms
                .Select(name => (name, Value: valueOf(name, typeof(string))))
                .Where(static f => f.Value != null)
                .Select(static f => $"{f.name}={Uri.EscapeDataString(f.Value!.Text)}")
        );
        var content = new ByteArrayContent(Encoding.ASCII.GetBytes(all));
        content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        return content;
    }
}
