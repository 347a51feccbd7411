import Database from 'libsql';
import { report } from '#engine/report';

const DISK_FULL = 'SQLITE_FULL';

const codeOf = (error: unknown) => (error as NodeJS.ErrnoException).code;

/** Thrown if the disk is full. Every change fails then, whichever code made it. So the error shows no stack. */
export class DiskFull extends Error {
  override readonly stack = 'The disk is full';

  constructor() {
    super('The disk is full');
  }

  get code(): string {
    return DISK_FULL;
  }
}

/** Thrown if the save file is damaged. Has the same code as SQLite's own error for that. */
class Damage extends Error {
  readonly code = 'SQLITE_CORRUPT';
}

/**
 * Checks the whole file when the server starts. Otherwise damage in the middle of the file would show only when
 * somebody needs the records there.
 */
function needWhole(database: Database.Database, check: string): void {
  const [answer] = database.prepare(check).raw().get() as [string];
  if (answer !== 'ok') throw new Damage(answer.replaceAll('\n', ' '));
}

/** Moves the content of the log file into the save itself. Returns false if another server has the save open. */
function foldLog(database: Database.Database): boolean {
  try {
    database.exec('PRAGMA journal_mode = DELETE');
    return true;
  } catch (error) {
    if (codeOf(error) === 'SQLITE_BUSY') return false;
    throw error;
  }
}

/**
 * Everything that the server saves: JSON documents by kind and number, in one SQLite file. Several servers can share
 * the file, because each transaction reads its documents anew.
 */
export class Store {
  /** Whether another server had the file open when this one opened it. */
  readonly isShared: boolean;
  private readonly database;
  private readonly statements;

  constructor(file: string) {
    const database = new Database(file);
    needWhole(database, 'PRAGMA integrity_check(1)');
    this.isShared = !foldLog(database);
    // Each commit reaches the disk before it returns, so it survives a power cut.
    database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA busy_timeout = 2000');
    database.exec(`CREATE TABLE IF NOT EXISTS documents (
      kind TEXT NOT NULL, id INTEGER NOT NULL, json TEXT NOT NULL, PRIMARY KEY (kind, id))`);
    needWhole(
      database,
      "SELECT coalesce(min(kind || ' ' || id || ' is unreadable'), 'ok') FROM documents WHERE NOT json_valid(json)",
    );
    this.database = database;
    this.statements = {
      read: database.prepare('SELECT json FROM documents WHERE kind = ? AND id = ?').raw(),
      ids: database.prepare('SELECT id FROM documents WHERE kind = ? ORDER BY id').raw(),
      write: database.prepare('INSERT OR REPLACE INTO documents VALUES (?, ?, ?)'),
      remove: database.prepare('DELETE FROM documents WHERE kind = ? AND id = ?'),
    };
  }

  read(kind: string, id: number): string | undefined {
    return (this.statements.read.get(kind, id) as [string] | undefined)?.[0];
  }

  ids(kind: string): number[] {
    return (this.statements.ids.all(kind) as [number][]).flat();
  }

  write(kind: string, id: number, json: string): void {
    this.statements.write.run(kind, id, json);
  }

  remove(kind: string, id: number): void {
    this.statements.remove.run(kind, id);
  }

  /** Commits what `work` has written. If it throws, nothing is written. */
  transaction<Result>(work: () => Result): Result {
    const { database } = this;
    database.exec('BEGIN IMMEDIATE');
    try {
      const result = work();
      database.exec('COMMIT');
      return result;
    } catch (error) {
      // A full disk has already ended the transaction. A second ROLLBACK would fail and hide the first error.
      if (database.inTransaction) database.exec('ROLLBACK');
      throw codeOf(error) === DISK_FULL ? new DiskFull() : error;
    }
  }

  /**
   * Closes the save. Unless another server still has it open, everything is then in the one file, which can be copied
   * alone.
   */
  close(): void {
    // SQLite folds its log when the last connection closes, but prepared statements keep this connection open. So fold
    // it here.
    try {
      if (!foldLog(this.database)) this.database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    } catch (error) {
      report(`The newest changes stay in the files beside the save: ${(error as Error).message}`);
    }
    this.database.close();
  }
}
