import { initialize } from '@open-iframe-resizer/core';
import type { Transition } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { Placement } from '../../../shared/records/placement';
import { isSafeUrl } from '../../../shell/urls';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import './ExternalPage.css';

interface ExternalPageProps {
  placement: Placement | undefined;
}

/** A page of another site. Its frame grows with it when that page tells how high it is. */
const ExternalPage = observer(function ExternalPage({ placement }: ExternalPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const { name, target } = placement ?? {};
  usePageTitle(name);

  useEffect(() => {
    if (!frame.current || !target?.url) return;
    // Such pages speak the language of the older library. Only the frame's own page is listened to.
    const resizer = initialize({ checkOrigin: true, enableLegacyLibSupport: true }, frame.current);
    return () => void resizer.then((frames) => frames.forEach(({ unsubscribe }) => void unsubscribe()));
  }, [target?.url]);

  return <iframe ref={frame} key={target?.url} className="external-page" src={target?.url} title={name} />;
});

async function findPage({ placementsService }: Services, transition: Transition) {
  const { id } = transition.params();
  const placement = (await placementsService.getExternalPages()).find((one) => String(one.id) === id);
  return isSafeUrl(placement?.target?.url) ? placement : undefined;
}

export default (services: Services) => [
  {
    name: 'main.externalPage',
    async redirectTo(transition: Transition) {
      if (await findPage(services, transition)) return undefined;
      // The address stays: the page may only have been out of reach.
      return services.router.stateService.target('main.404', {}, { location: false });
    },
    ...pageView(ExternalPage, { placement: (transition) => findPage(services, transition) }),
  },
];
