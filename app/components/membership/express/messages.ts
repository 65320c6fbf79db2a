import { makeAutoObservable } from 'mobx';

/** Section of the account page. */
export type MessagePlacement = 'top' | 'payment' | 'membership';

interface MembershipMessage {
  title: string;
  message: string | null;
  placement: MessagePlacement;
}

/** Success message of the membership's account page. A new one replaces the old one. */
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
