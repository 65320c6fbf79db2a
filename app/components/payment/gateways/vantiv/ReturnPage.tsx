import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../../shell/page';
import { ProviderContainer } from '../ProviderContainer';
import './ReturnPage.css';

const ReturnPage = () => <ProviderContainer isLoading className="vantiv-return" />;

/** Forwards the result from the URL parameters to the page that contains the iframe. */
export default (): ReactStateDeclaration[] => [
  {
    name: 'vantiv',
    onEnter: (transition) => {
      const { '#': _, ...result } = transition.params();
      window.parent.postMessage(result, window.location.origin);
    },
    ...pageView(ReturnPage),
  },
];
