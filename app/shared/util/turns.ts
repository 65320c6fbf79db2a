/** Runs jobs one at a time. The first starts at once, the others when their turn comes. */
export class Turns {
  private readonly waiting: (() => Promise<void>)[] = [];
  private isBusy = false;

  take<Result>(job: () => Promise<Result>, isFirst = false): Promise<Result> {
    return new Promise((resolve, reject) => {
      this.waiting[isFirst ? 'unshift' : 'push'](() => job().then(resolve, reject));
      if (!this.isBusy) void this.work();
    });
  }

  private async work() {
    this.isBusy = true;
    for (let job = this.waiting.shift(); job; job = this.waiting.shift()) await job();
    this.isBusy = false;
  }
}
