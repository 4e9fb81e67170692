/** Does one thing at a time. What is asked for while another is under way is dropped: it is a tap too many. */
export class OneAtATime {
  private isBusy = false;

  /** Answers what the work does; nothing when it was dropped. */
  async run<Result>(work: () => Promise<Result> | Result): Promise<Result | undefined> {
    if (this.isBusy) return undefined;
    this.isBusy = true;
    try {
      return await work();
    } finally {
      this.isBusy = false;
    }
  }
}
