import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { focusContent } from '../../../shared/util/pageTools';
import './SkipLink.css';
import { texts } from './texts';

/** Link for keyboard users that skips the navigation. */
export const SkipLink = observer(function SkipLink() {
  function skip(event: MouseEvent) {
    event.preventDefault();
    focusContent();
  }

  return (
    // biome-ignore lint/a11y/useValidAnchor: it moves the focus to a part of the page without changing the URL
    <a className="skip-link" href="#content" onClick={skip}>
      {texts.skipToContent}
    </a>
  );
});
