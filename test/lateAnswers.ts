let test = {};

/** What is still on its way would find the next test's records, or none. */
export function dropLateAnswers(): void {
  test = {};
}

/** Nothing comes of it once the test is over. */
export function withinTest<Result>(awaited: Promise<Result>): Promise<Result> {
  const start = test;
  return new Promise((resolve, reject) => {
    awaited.then(
      (result) => test === start && resolve(result),
      (error: unknown) => test === start && reject(error),
    );
  });
}

/** Bodies take a moment of their own to be read. */
export function readWithinTest(response: Response): Response {
  return Object.assign(response, {
    text: () => withinTest(Response.prototype.text.call(response)),
    blob: () => withinTest(Response.prototype.blob.call(response)),
    arrayBuffer: () => withinTest(Response.prototype.arrayBuffer.call(response)),
  });
}
