/*
 * Holds the SQL scripts that build the tables of the saved game and bring older files up to date.
 * Database.Migrate runs the steps a file still lacks, in order and within one transaction, so a
 * failing step leaves the file at its old version. It then writes the new version into both the
 * file's header and the integrity row, which the second step creates with zeros, and computes the
 * checksum afresh, as the triggers that follow changes are made only afterwards. The first step
 * also serves Database.HasFirstTables as the pattern for files without checksums, so its table
 * names, column names and column order matter there too.
 */
namespace Drayline.LocalBackend.Store;

/// <summary>The tables, version by version. A step that has been released never changes: a change is a new step at the end.</summary>
static class Migrations
{
    /// <summary>The first version that has checksums.</summary>
    public const int ChecksumVersion = 2;

    /// <summary>Step n leads from version n to the next.</summary>
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE settings (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
        -- An installation has an identity of its own before it knows its player's.
        CREATE TABLE identities (id TEXT PRIMARY KEY, is_player INTEGER NOT NULL, created INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE players (identity TEXT PRIMARY KEY, id TEXT NOT NULL UNIQUE, state BLOB NOT NULL);
        -- A device without an identity was forgotten: its next player is a new one.
        CREATE TABLE devices (id TEXT PRIMARY KEY, identity TEXT) WITHOUT ROWID;
        CREATE TABLE accounts (network TEXT, account TEXT, identity TEXT NOT NULL, PRIMARY KEY (network, account)) WITHOUT ROWID;
        CREATE TABLE answers (identity TEXT, request TEXT, time INTEGER NOT NULL, answer BLOB NOT NULL, PRIMARY KEY (identity, request));
        CREATE INDEX answers_by_time ON answers (time);
        -- Everybody who has a time in a tournament. "meets" is the player for whom a rival was made, empty for players.
        CREATE TABLE results (tournament TEXT, racer TEXT, meets TEXT, time INTEGER NOT NULL, at INTEGER NOT NULL, ends INTEGER NOT NULL,
            name TEXT NOT NULL, avatar TEXT NOT NULL, truck TEXT NOT NULL, replay TEXT NOT NULL, look TEXT NOT NULL,
            PRIMARY KEY (tournament, racer, meets));
        CREATE TABLE reports (id INTEGER PRIMARY KEY, time INTEGER NOT NULL, player TEXT NOT NULL, kind TEXT NOT NULL, text TEXT NOT NULL);
        """,
        """
        -- One row. Every later version keeps it: that "version" agrees with the file's header tells a newer file from a damaged one.
        CREATE TABLE integrity (version INTEGER NOT NULL, revision INTEGER NOT NULL, checksum INTEGER NOT NULL);
        INSERT INTO integrity VALUES (0, 0, 0);

        -- "position" counts the bytes of all answers up to this one.
        DROP INDEX answers_by_time;
        ALTER TABLE answers RENAME TO old_answers;
        CREATE TABLE answers (position INTEGER PRIMARY KEY, identity TEXT NOT NULL, request TEXT NOT NULL, time INTEGER NOT NULL,
            answer BLOB NOT NULL, UNIQUE (identity, request));
        CREATE INDEX answers_by_time ON answers (time);
        INSERT INTO answers SELECT sum(length(answer)) OVER (ORDER BY rowid), identity, request, time, answer FROM old_answers
            WHERE rowid > (SELECT max(rowid) FROM old_answers) - 100;
        DROP TABLE old_answers;

        CREATE INDEX results_by_end ON results (ends);

        -- A device that was forgotten has not signed in since, so it was the last one in use.
        INSERT INTO settings SELECT 'last device', devices.id FROM devices LEFT JOIN players USING (identity)
            ORDER BY identity IS NULL DESC, json_extract(state, '$.Profile.Timestamp') DESC LIMIT 1;
        """,
        """
        -- What each answer counts for; "position" only tells their order from now on.
        ALTER TABLE answers ADD COLUMN size INTEGER NOT NULL DEFAULT 0;
        UPDATE answers SET size = max(length(answer), 4096);
        CREATE INDEX answers_by_caller ON answers (identity, size);

        CREATE INDEX installations_by_age ON identities (created) WHERE is_player = 0;
        """,
    ];

    /// <summary>
    /// Follows from the number of steps, so a step added at the end raises it without another edit.
    /// With three steps it is 3: a new file has version 0 and runs them all, a file of version 2
    /// runs only Steps[2], and one of version 3 skips Migrate. Database.Verify refuses a file with
    /// a higher number as written by a newer game, so taking a step away would shut out files that
    /// already have it.
    /// </summary>
    public static int CurrentVersion => Steps.Length;
}
