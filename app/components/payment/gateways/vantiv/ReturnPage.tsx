import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../../shell/page';
import { ProviderContainer } from '../ProviderContainer';
import './ReturnPage.css';

const ReturnPage = () => <ProviderContainer isLoading className="vantiv-return" />;

/** Hands what the company's page has found out to the page that holds the frame. */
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
