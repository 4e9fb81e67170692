/** Thrown by a handler: the answer is this status with a text body, as the back ends refuse a request. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    reason = 'Refused',
  ) {
    super(reason);
  }
}
