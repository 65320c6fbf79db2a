import { initialize } from '@open-iframe-resizer/core';
import type { Transition } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { Placement } from '../../../shared/records/placement';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import './ExternalPage.css';

interface ExternalPageProps {
  placement: Placement | undefined;
}

/** Embeds a page of another site. The frame is resized if that page reports its height. */
const ExternalPage = observer(function ExternalPage({ placement }: ExternalPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const { name, target } = placement ?? {};
  usePageTitle(name);

  useEffect(() => {
    if (!frame.current || !target?.url) return;
    // External pages use the protocol of the legacy library. `checkOrigin` ignores messages of other origins.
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
      // Keep the URL: the request may have failed only temporarily.
      return services.router.stateService.target('main.404', {}, { location: false });
    },
    ...pageView(ExternalPage, { placement: (transition) => findPage(services, transition) }),
  },
];
