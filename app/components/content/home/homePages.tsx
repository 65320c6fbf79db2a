/*
 * Sets up two router states for the home page. On entering `main.home`, the transition's
 * parameters go into a new `HomeContent`, which starts its requests in the constructor, and `Home`
 * renders it in the layout for the device. `main.home.loading` shows nothing of its own and
 * redirects to `main.home` after a delay.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { wait } from '../../../shared/util/wait';
import { lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { pageView } from '../../../shell/page';
import { type Services, useServices } from '../../../shell/services';
import { setMetaDescription } from '../seo/metaDescription';
import { DesktopHome } from './DesktopHome';
import type { HomeProps } from './HomePage';
import { HomeContent } from './homeContent';
import { PhoneHome } from './phone/PhoneHome';
import { texts } from './texts';

/** In milliseconds, for scripts of the host page that add parameters to the URL. */
const SCRIPT_LOADING_DELAY = 2000;

const ImprovedPhoneHome = lazyComponent(() => loadActionsQuietly().then((code) => code.ImprovedPhoneHome));

/** The home page for the device. Keeps its initial layout if the window size changes. */
const Home = observer(function Home(props: HomeProps) {
  const { config, mobileService } = useServices();
  // The initializer runs once per mount, so a later change of `isMobile` doesn't swap the
  // component type, which would remount the whole page. It returns the component from a function
  // because `useState` would call a component passed directly.
  const [Page] = useState(() => {
    if (!mobileService.isMobile) return DesktopHome;
    return config.enableImprovedMobileHomeLayout ? ImprovedPhoneHome : PhoneHome;
  });
  return <Page {...props} />;
});

export function homePages(services: Services): ReactStateDeclaration[] {
  const { config, titleService } = services;
  return [
    {
      name: 'main.home',
      url: '/?collections',
      ...pageView(Home, { home: (transition: Transition) => new HomeContent(services, transition.params()) }),
      onEnter() {
        const { home, metaTagDescription } = texts;
        void titleService.setTitle(home);
        setMetaDescription(metaTagDescription);
      },
    },
    {
      name: 'main.home.loading',
      url: 'script-loading',
      // Gives a script of the retailer time to load.
      redirectTo: async () => {
        // Without this flag `HomeContent` reads no collection ids from the URL, so the redirect
        // has nothing to wait for.
        const waitsForScript = config.allowPassingCollectionIDAsQueryParams.homepage;
        await wait(waitsForScript ? SCRIPT_LOADING_DELAY : 0);
        return { state: 'main.home', params: {} };
      },
    },
  ];
}
