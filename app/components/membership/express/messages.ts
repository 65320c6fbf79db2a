import { makeAutoObservable } from 'mobx';

/** Where the account's page has room for a message. */
export type MessagePlacement = 'top' | 'payment' | 'membership';

interface MembershipMessage {
  title: string;
  message: string | null;
  placement: MessagePlacement;
}

/** What the account's page of the membership has to tell: the last thing alone, until it is dismissed. */
export class MembershipMessages {
  current: MembershipMessage | undefined = undefined;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  setMessage(title: string, message: string | null, placement: MessagePlacement = 'top') {
    this.current = { title, message, placement };
  }

  dismissMessage() {
    this.current = undefined;
  }
}
