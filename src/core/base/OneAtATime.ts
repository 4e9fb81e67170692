/** Does one thing at a time. What is asked for while another is under way is dropped: it is a tap too many. */
export class OneAtATime {
  private isBusy = false;

  async run(work: () => Promise<void> | void): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      await work();
    } finally {
      this.isBusy = false;
    }
  }
}
