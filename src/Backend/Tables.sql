-- All that the server keeps. What is only ever told as a whole lies together in one column. A column of the type "player text" holds the ID of
-- a player: whoever is forgotten goes with every row that names them there.

create table if not exists players (
    id player text not null primary key,
    account text not null, -- at the sign-on service; empty for those without one
    device text not null, -- where messages reach them
    name text not null,
    found_by text not null, -- the name in capitals
    plain text not null, -- and without marks, for those who search
    market text not null,
    face text not null,
    country text not null,
    stage integer not null,
    points integer not null,
    goods text not null,
    trophies text not null,
    play_time integer not null,
    home text not null, -- the code of a branch, or empty
    home_since text not null
);
create index if not exists players_by_account on players (account);
create index if not exists players_by_place on players (stage, points desc, id, country);
create index if not exists players_by_name on players (name, id, plain);
create index if not exists players_by_home on players (home);

-- What those who have a home branch achieved in a week, which is called by its last day.
create table if not exists achievements (
    player player text not null,
    branch text not null,
    week text not null,
    points_before integer not null,
    points integer not null,
    primary key (player, branch, week)
);
create table if not exists settled_weeks (
    week text not null primary key
);

create table if not exists saved_games (
    player player text not null primary key,
    version text not null,
    saved_on text not null, -- also its name
    earlier text not null, -- the names of those whose place it has taken
    game blob not null,
    market text not null,
    level text not null,
    money text not null,
    state text not null, -- changes when somebody plays
    played_on text not null,
    began text not null -- tells it from all others
);

create table if not exists friendships (
    requester player text not null,
    receiver player text not null,
    status integer not null,
    primary key (requester, receiver)
);
create index if not exists friendships_by_receiver on friendships (receiver);

create table if not exists trades (
    id text not null primary key,
    giver player text not null,
    receiver player text not null,
    given text not null,
    received text not null,
    status integer not null
);
create index if not exists trades_by_giver on trades (giver);

create table if not exists letters (
    number integer not null primary key, -- in the order in which they were sent
    id text not null unique,
    receiver player text not null,
    sender player text not null,
    type integer not null,
    trade text not null, -- that it tells of, or empty
    data text not null,
    handled integer not null,
    thrown text not null default '' -- away, or empty
);
create index if not exists letters_by_receiver on letters (receiver);
create index if not exists letters_by_answer on letters (receiver, handled, type, sender); -- counts them without reading them
create index if not exists letters_by_trade on letters (trade);

create table if not exists quiz_players (
    id player text not null primary key,
    language text not null,
    known text not null -- the numbers of questions
);

create table if not exists quiz_matches (
    id integer not null primary key,
    status integer not null,
    challenger player text not null,
    opponent player text not null,
    challenger_points integer not null,
    opponent_points integer not null,
    asked text not null, -- the numbers of questions
    is_open integer not null -- the challenger has played
);
create index if not exists quiz_matches_by_challenger on quiz_matches (challenger);

create table if not exists counts (
    what text not null primary key,
    times integer not null,
    total integer not null
);
create index if not exists counts_by_times on counts (times);

-- On a server that others reach: who signs in with which name and password,
create table if not exists accounts (
    id text not null primary key,
    name text not null unique, -- in capitals
    password text not null -- a salted sum
);
-- and which games may act for whom.
create table if not exists keys (
    owner text not null, -- "player" or "account", and its ID
    sum text not null,
    session text not null, -- a sum, or empty if it never ends
    primary key (owner, sum)
);
create index if not exists keys_by_session on keys (session);
