#pragma once

namespace kestrune {

// Run at every start; it creates what is missing.
inline constexpr const char* databaseSchema = R"(
PRAGMA journal_mode = WAL;
PRAGMA synchronous = NORMAL;
PRAGMA foreign_keys = ON;

CREATE TABLE IF NOT EXISTS guilds (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  name TEXT NOT NULL UNIQUE,
  flag INTEGER NOT NULL,
  emblem INTEGER NOT NULL,
  notice TEXT NOT NULL DEFAULT '',
  exp INTEGER NOT NULL DEFAULT 0
);

-- A player has one account on each channel. Rivals have no channel: they are met on all of them.
CREATE TABLE IF NOT EXISTS accounts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  player_id TEXT NOT NULL,
  channel INTEGER,
  login_type TEXT NOT NULL,
  nickname TEXT NOT NULL DEFAULT '',
  last_login INTEGER NOT NULL DEFAULT 0,
  guild_id INTEGER REFERENCES guilds ON DELETE SET NULL,
  guild_type INTEGER NOT NULL DEFAULT 0,
  guild_point INTEGER NOT NULL DEFAULT 0,
  UNIQUE (player_id, channel)
);
CREATE INDEX IF NOT EXISTS accounts_by_guild ON accounts (guild_id);
CREATE INDEX IF NOT EXISTS accounts_by_nickname ON accounts (nickname);

CREATE TABLE IF NOT EXISTS tokens (
  token TEXT PRIMARY KEY,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  expires INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS tokens_by_account ON tokens (account_id);

-- What a request was answered, so that its repeats change nothing.
CREATE TABLE IF NOT EXISTS answers (
  request TEXT PRIMARY KEY,
  time INTEGER NOT NULL,
  reply TEXT NOT NULL
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS answers_by_time ON answers (time);

-- When each account last asked for anything.
CREATE TABLE IF NOT EXISTS visits (
  account_id INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
  time INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS documents (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  name TEXT NOT NULL,
  body TEXT NOT NULL,
  PRIMARY KEY (account_id, name)
);

CREATE TABLE IF NOT EXISTS assets (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  code INTEGER NOT NULL,
  amount INTEGER NOT NULL,
  PRIMARY KEY (account_id, code)
) WITHOUT ROWID;

CREATE TABLE IF NOT EXISTS decks (
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  name TEXT NOT NULL,
  header TEXT NOT NULL,
  body TEXT NOT NULL,
  PRIMARY KEY (account_id, name)
);

-- The period is the week or day that the score counts for, 0 when it counts for ever.
CREATE TABLE IF NOT EXISTS scores (
  ranking TEXT NOT NULL,
  period INTEGER NOT NULL,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  score REAL NOT NULL,
  PRIMARY KEY (ranking, period, account_id)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS scores_by_account ON scores (account_id);

CREATE TABLE IF NOT EXISTS raid_damage (
  raid TEXT NOT NULL,
  period INTEGER NOT NULL,
  guild_id INTEGER NOT NULL REFERENCES guilds ON DELETE CASCADE,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  damage REAL NOT NULL,
  PRIMARY KEY (raid, period, guild_id, account_id)
) WITHOUT ROWID;

CREATE TABLE IF NOT EXISTS mails (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  purchase_id INTEGER NOT NULL DEFAULT 0,
  text_type INTEGER NOT NULL,
  title TEXT NOT NULL,
  description TEXT NOT NULL,
  reward TEXT NOT NULL,
  posted INTEGER NOT NULL,
  permanent INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS mails_by_account ON mails (account_id);

CREATE TABLE IF NOT EXISTS purchases (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
  product_index TEXT NOT NULL,
  product_id TEXT NOT NULL,
  token TEXT NOT NULL UNIQUE,
  delivered INTEGER NOT NULL DEFAULT 0
);
)";

}  // namespace kestrune
