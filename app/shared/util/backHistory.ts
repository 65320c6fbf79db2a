/*
 * Records the page being left whenever a router transition starts, and pops these records to go
 * back. `start` must run first, or `goBack` finds nothing and goes home.
 */
import type { RawParams } from '@uirouter/react';
import type { Services } from '../../shell/services';

export interface LeftState {
  name: string;
  params: RawParams;
}

/** The pages that the shopper left: the way back that "back" buttons go, whatever the browser's history holds. */
export class BackHistory {
  last: LeftState | null = null;
  private readonly left: LeftState[] = [];
  private isReturning = false;

  constructor(private readonly services: Services) {}

  start() {
    const { globals, transitionService } = this.services.router;
    transitionService.onStart({}, () => {
      this.last = { name: globals.current.name ?? '', params: { ...globals.params } };
      if (!this.isReturning) this.left.push(this.last);
      this.isReturning = false;
    });
  }

  async goBack() {
    const { stateService } = this.services.router;
    const target = this.left.pop();
    // Keeps the hook from recording this transition; otherwise two back steps would bounce between
    // the same two pages.
    this.isReturning = Boolean(target?.name);
    if (target?.name) await stateService.go(target.name, target.params);
    else await stateService.go('main.home');
  }
}
