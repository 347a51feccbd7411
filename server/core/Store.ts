import Database from 'libsql';

/** Everything that the server keeps: JSON documents by kind and number, in one SQLite file. */
export class Store {
  private readonly database;
  private readonly statements;

  constructor(file: string) {
    const database = new Database(file);
    // A commit is in the log file before it returns, so it outlives the process.
    database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA busy_timeout = 2000');
    database.exec(`CREATE TABLE IF NOT EXISTS documents (
      kind TEXT NOT NULL, id INTEGER NOT NULL, json TEXT NOT NULL, PRIMARY KEY (kind, id))`);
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
      throw error;
    }
  }

  close(): void {
    this.database.close();
  }
}
