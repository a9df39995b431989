/*
 * Turns a command that arrives as plain data into a method call. The kind picks the path: a
 * creation calls a static method of the entity class, while a change or a deletion loads the
 * entity first and calls a method on it. Both paths find the method in the class's command table
 * under the event name and check the arguments against the entry's schemas, so the method runs
 * only after lookup and checks have succeeded. Failed steps come back as error results, and
 * nothing is kept between two commands.
 */
import { type ZodType, z } from 'zod'
import { InvalidArgument } from '../errors'
import { ifDefined } from '../guards'
import { asyncResult, combine, err, errAsync, ok, type Result, type ResultAsync } from '../result'
import type { EntityId } from '../values/entityId'
import { parseSchema } from '../values/schema'
import type { EntityCommandEntry } from './commandTable'
import type { EntityClass } from './EntityClass'
import type { EntityClassRegistry } from './EntityClassRegistry'
import { ENTITY_CHANGED_EVENT, ENTITY_CREATED_EVENT, ENTITY_DELETED_EVENT, type EntityEventKind } from './EntityEvent'
import type { EntityEventContextProvider } from './EntityEventContextProvider'
import type { EntityLoader } from './EntityLoader'
import type { EventContext } from './EventContext'

/** A command as data: the event that it records, and the arguments of the method that records it. */
export interface EntityCommand {
  kind: EntityEventKind
  entityType: string
  which: string
  entityId: EntityId
  args: readonly unknown[]
}

interface MethodCall {
  method: string
  args: unknown[]
}

/** Runs commands that come as data. */
export class EntityCommandExecutor {
  constructor(
    private readonly entityLoader: EntityLoader,
    private readonly entityClassRegistry: EntityClassRegistry,
    private readonly eventContextProvider: EntityEventContextProvider,
  ) {}

  executeCommand(command: EntityCommand, context?: EventContext): ResultAsync<unknown> {
    switch (command.kind) {
      case ENTITY_CREATED_EVENT:
        return this.executeCreateCommand(command, context)
      case ENTITY_CHANGED_EVENT:
      case ENTITY_DELETED_EVENT:
        return this.executeChangeCommand(command, context)
      // The archived kind lands here, and so does a kind outside the type, because a command that
      // comes as data may hold any text.
      default:
        return errAsync(new InvalidArgument(`Unexpected command.kind: ${command.kind}`))
    }
  }

  executeCreateCommand(command: EntityCommand, context?: EventContext): ResultAsync<unknown> {
    return asyncResult(async () => {
      const entityClass = this.entityClassRegistry.get(command.entityType)
      if (entityClass.isErr()) return err(entityClass.error)
      const call = this.getCommandMetadata(entityClass.value, command.which, true).andThen(entry =>
        this.parseMethodAndArgs(entry, command, context),
      )
      return call.isErr() ? err(call.error) : callMethod(entityClass.value, call.value)
    })
  }

  /** Gives the entity together with what the command gave. */
  executeChangeCommand(
    command: EntityCommand,
    context?: EventContext,
  ): ResultAsync<[entity: unknown, result: unknown]> {
    return asyncResult(async () => {
      const resolved = combine(
        this.entityClassRegistry.get(command.entityType),
        ifDefined(context, given => this.eventContextProvider.getFullIdContext(given)),
      )
      if (resolved.isErr()) return err(resolved.error)
      const [entityClass, fullIdContext] = resolved.value

      // Looked up before the load, so an unknown name fails without a read of the storage. The
      // arguments are checked only once the entity is found, so a missing entity is reported
      // before a malformed argument.
      const entry = this.getCommandMetadata(entityClass, command.which, false)
      if (entry.isErr()) return err(entry.error)
      const entity = await this.entityLoader.findOne(entityClass, command.entityId, fullIdContext)
      if (entity.isErr()) return err(entity.error)
      const call = this.parseMethodAndArgs(entry.value, command, context)
      if (call.isErr()) return err(call.error)
      // The entity handed back is the very instance that the method ran on, so the caller sees the
      // changes the method made to it.
      return (await callMethod(entity.value, call.value)).map(result => [entity.value, result])
    })
  }

  getCommandMetadata(entityClass: EntityClass, which: string, isStatic: boolean): Result<EntityCommandEntry> {
    const commands = entityClass.getCommands()
    // Only the table's own keys count: 'toString' would otherwise yield the function inherited
    // from Object.prototype instead of undefined.
    const entry = Object.hasOwn(commands, which) ? commands[which] : undefined
    // A missing entry gives undefined here, which equals neither true nor false, so it ends in the
    // same error as an entry of the wrong scope, such as an instance command sent as a creation.
    if (entry?.isStatic === isStatic) return ok(entry)
    const scope = isStatic ? 'static' : 'instance'
    return err(new InvalidArgument(`Could not resolve ${which} metadata for ${scope} command`))
  }

  parseMethodAndArgs(entry: EntityCommandEntry, command: EntityCommand, context?: EventContext): Result<MethodCall> {
    return parseArgs(entry.schema, command.args).map(parsed => {
      // A static method gets the id first, as there is no instance to carry it, and the context
      // goes last in both cases: [id, { name }, context] for a creation, [{ grams: 7 }, context]
      // for a change.
      const args = entry.isStatic ? [command.entityId, ...parsed] : parsed
      return { method: entry.method, args: context ? [...args, context] : args }
    })
  }
}

function parseArgs(schema: readonly ZodType[], args: readonly unknown[]): Result<unknown[]> {
  const [first, ...others] = schema
  // Without schemas the given arguments are dropped, not refused: ['ignored'] becomes [], and the
  // method gets the context alone.
  if (!first) return ok([])
  return parseSchema(z.tuple([first, ...others]), args).map(parsed =>
    // An optional argument that was left out keeps its place, or the context would move into it.
    schema.map((_, index) => parsed[index]),
  )
}

/**
 * Being async, it flattens the ResultAsync of the method into a plain Result. The method is read
 * by name and applied to the target, so that `this` is the class or the entity.
 */
async function callMethod(target: object, { method, args }: MethodCall): Promise<Result<unknown>> {
  return Reflect.get(target, method).apply(target, args)
}
