import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { focusContent } from '../../../shared/util/pageTools';
import './SkipLink.css';
import { texts } from './texts';

/** The first link of a page, for those who come with the keyboard: past the navigation. */
export const SkipLink = observer(function SkipLink() {
  function skip(event: MouseEvent) {
    event.preventDefault();
    focusContent();
  }

  return (
    // biome-ignore lint/a11y/useValidAnchor: it leads to a part of the page; only the address stays as it is
    <a className="skip-link" href="#content" onClick={skip}>
      {texts.skipToContent}
    </a>
  );
});
