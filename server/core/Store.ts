import Database from 'libsql';
import { report } from '#engine/report';

const DISK_FULL = 'SQLITE_FULL';

const codeOf = (error: unknown) => (error as NodeJS.ErrnoException).code;

/** Every change fails until there is room again. Where that was met says nothing, so it shows no stack. */
export class DiskFull extends Error {
  override readonly stack = 'The disk is full';

  constructor() {
    super('The disk is full');
  }

  get code(): string {
    return DISK_FULL;
  }
}

/** What the database itself says of a file that it cannot open. */
class Damage extends Error {
  readonly code = 'SQLITE_CORRUPT';
}

/** Damage in the middle of a file would otherwise show only to whoever's records it has hit. */
function needWhole(database: Database.Database, check: string): void {
  const [answer] = database.prepare(check).raw().get() as [string];
  if (answer !== 'ok') throw new Damage(answer.replaceAll('\n', ' '));
}

/** Puts what the log file holds into the save itself. Tells whether it could: not while another server has it open. */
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
 * Everything that the server keeps: JSON documents by kind and number, in one SQLite file. Servers may share it, as each
 * transaction reads anew what it changes.
 */
export class Store {
  /** Whether another server had the file open when this one began. */
  readonly isShared: boolean;
  private readonly database;
  private readonly statements;

  constructor(file: string) {
    const database = new Database(file);
    needWhole(database, 'PRAGMA integrity_check(1)');
    this.isShared = !foldLog(database);
    // A commit is on the disk before it returns, so it outlives a power cut.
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

  /** Commits what `work` wrote, or nothing when it throws. */
  transaction<Result>(work: () => Result): Result {
    const { database } = this;
    database.exec('BEGIN IMMEDIATE');
    try {
      const result = work();
      database.exec('COMMIT');
      return result;
    } catch (error) {
      // A full disk has ended the transaction already, and a second end would hide why.
      if (database.inTransaction) database.exec('ROLLBACK');
      throw codeOf(error) === DISK_FULL ? new DiskFull() : error;
    }
  }

  /** Leaves all in the one file, which can then be copied alone, unless another server goes on with it. */
  close(): void {
    // The database stays open as long as its statements exist, so it would not do this by itself.
    try {
      if (!foldLog(this.database)) this.database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    } catch (error) {
      report(`The newest changes stay in the files beside the save: ${(error as Error).message}`);
    }
    this.database.close();
  }
}
