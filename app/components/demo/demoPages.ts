/*
 * Builds a page definition for each demo route, with components that are imported up front.
 */
import { viewLibraryRoutes } from '../../shell/demoRoutes';
import { pageView } from '../../shell/page';
import type { Services } from '../../shell/services';
import { texts } from '../../shell/texts';
import { DemoHomePage } from './DemoHomePage';
import { DemoTestPage } from './DemoTestPage';

const PAGES = { '/__react-home': DemoHomePage, '/__react-test': DemoTestPage };

/**
 * The state name is the path without its slash: `/__react-home` becomes `__react-home`. Titles are
 * looked up on entry.
 */
const demoPages = ({ titleService }: Services) =>
  viewLibraryRoutes.map(({ path, pageTitleKey }) => ({
    name: path.slice(1),
    ...pageView(PAGES[path], {}, 'react@'),
    onEnter: () => void titleService.setTitle(texts[pageTitleKey]),
  }));

export default demoPages;
