import type { RawParams } from '@uirouter/react';
import type { MouseEvent } from 'react';
import { useServices } from '../../shell/services';

interface Gate {
  /** State to open after the login; use `href` for pages without a state. */
  to?: string;
  params?: RawParams;
  href?: string;
  ifRegistered?: () => void;
}

/** Returns a function that creates `onClick` handlers. Guests have to log in first. */
export function useRequireRegisteredUser() {
  const { auth, registrationService, router } = useServices();

  async function signIn({ to, params, href }: Gate) {
    try {
      await registrationService.open('login', { returnTarget: to ? { state: to, params } : undefined });
    } catch {
      return;
    }
    if (to) await router.stateService.go(to, params);
    else if (href) router.urlService.url(href, false);
  }

  return (gate: Gate) => (event: MouseEvent) => {
    if (auth.user?.status !== 'trial') return gate.ifRegistered?.();
    event.preventDefault();
    event.stopPropagation();
    return void signIn(gate);
  };
}
