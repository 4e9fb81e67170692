interface Lateness {
  test: object;
}

declare global {
  // All test files share one page, whose responses are changed once.
  var lateness: Lateness | undefined;
}

/** Bodies take a moment of their own to be read. */
function holdBodies(): Lateness {
  const { text, blob, arrayBuffer } = Response.prototype;
  Object.assign(Response.prototype, {
    text(this: Response) {
      return withinTest(text.call(this));
    },
    blob(this: Response) {
      return withinTest(blob.call(this));
    },
    arrayBuffer(this: Response) {
      return withinTest(arrayBuffer.call(this));
    },
  });
  return { test: {} };
}

const lateness = (globalThis.lateness ??= holdBodies());

/** What is still on its way would find the next test's records, or none. */
export function dropLateAnswers(): void {
  lateness.test = {};
}

/** Nothing comes of it once the test is over. */
export function withinTest<Result>(awaited: Promise<Result>): Promise<Result> {
  const start = lateness.test;
  return new Promise((resolve, reject) => {
    awaited.then(
      (result) => lateness.test === start && resolve(result),
      (error: unknown) => lateness.test === start && reject(error),
    );
  });
}
