const CAPACITY = 64

/** Keeps the statements prepared that come again and again, and lets go of the one unused for longest. */
export class StatementCache<S> {
  private readonly statements = new Map<string, S>()

  constructor(
    private readonly prepare: (sql: string) => S,
    private readonly finalize: (statement: S) => void,
  ) {}

  get(sql: string): S {
    const statement = this.statements.get(sql) ?? this.prepare(sql)
    this.statements.delete(sql)
    this.statements.set(sql, statement)
    if (this.statements.size > CAPACITY) this.drop(this.statements.keys().next().value as string)
    return statement
  }

  drop(sql: string): void {
    const statement = this.statements.get(sql)
    if (statement === undefined) return
    this.statements.delete(sql)
    this.finalize(statement)
  }

  clear(): void {
    for (const sql of [...this.statements.keys()]) this.drop(sql)
  }
}
