/** Runs async jobs one at a time, in order. */
export class SerialQueue {
  private readonly queue: (() => Promise<void>)[] = [];
  private isRunning = false;

  run<Result>(job: () => Promise<Result>, isFirst = false): Promise<Result> {
    return new Promise((resolve, reject) => {
      // A rejection goes to this job's caller only, so the jobs behind it still run.
      this.queue[isFirst ? 'unshift' : 'push'](() => job().then(resolve, reject));
      if (!this.isRunning) void this.drain();
    });
  }

  private async drain() {
    this.isRunning = true;
    // Takes the next job only now, so jobs added during the wait are included.
    for (let job = this.queue.shift(); job; job = this.queue.shift()) await job();
    this.isRunning = false;
  }
}
