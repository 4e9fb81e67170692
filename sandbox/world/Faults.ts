/** An answer that a test asks for in place of the world's own. */
export interface Fault {
  /** Part of the path that the fault is for; `/user/credits` fits `/qv/game/jw27/user/credits`. */
  readonly path: string;
  readonly method?: string;
  /** Changes the answer: records field by field, everything else as a whole. A number names an element of a list. */
  readonly fields?: object;
  /** Refuses with this status; without one the world answers as usual, after the delay. */
  readonly status?: number;
  readonly body?: string;
  readonly headers?: Record<string, string>;
  /** Milliseconds before the answer. */
  readonly delay?: number;
  /** Milliseconds for which the answer is under way: the world has done what it is asked for before. */
  readonly lag?: number;
  /** The world does what it is asked for, but the answer never arrives. */
  readonly isLost?: boolean;
  /** How many requests it is for; all of them without it. */
  times?: number;
}

function change(value: unknown, fields: unknown): unknown {
  if (typeof fields !== 'object' || fields === null || Array.isArray(fields)) return fields;
  const changed = Object.entries(fields).map(([key, field]) => [
    key,
    change((value as Record<string, unknown> | undefined)?.[key], field),
  ]);
  return Object.assign(Array.isArray(value) ? value : { ...(value as object) }, Object.fromEntries(changed));
}

/** Makes the world misbehave on demand. */
export class Faults {
  /** No request gets an answer while this is true. */
  offline = false;
  private faults: Fault[] = [];

  add(fault: Fault): void {
    this.faults.push({ ...fault });
  }

  clear(): void {
    this.offline = false;
    this.faults = [];
  }

  /** Has the world answer, unless a fault for this request wants something else. */
  async answer(method: string, path: string, answerAsUsual: () => Promise<Response>): Promise<Response> {
    if (this.offline) throw new TypeError('The sandbox is offline');
    const fault = this.take(method, path);
    if (fault?.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault?.status !== undefined) {
      return new Response(fault.body ?? 'A fault on demand', { status: fault.status, headers: fault.headers });
    }
    const answer = await answerAsUsual();
    if (fault?.lag) await new Promise((resolve) => setTimeout(resolve, fault.lag));
    if (fault?.isLost) throw new TypeError('The answer got lost');
    if (!fault?.fields || !answer.ok) return answer;
    return new Response(JSON.stringify(change(await answer.json(), fault.fields)), answer);
  }

  private take(method: string, path: string): Fault | undefined {
    const fault = this.faults.find((one) => path.includes(one.path) && (one.method ?? method) === method);
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) this.faults = this.faults.filter((one) => one !== fault);
    }
    return fault;
  }
}
