import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { StateLink, type StateLinkProps } from '../../../shell/StateLink';
import './SimplifiedHeader.css';
import { texts } from '../texts';

interface SimplifiedHeaderProps {
  /** Visually hidden heading of the page. */
  screenReaderTitle?: string;
  /** Target state of the logo. */
  customUiSref?: string;
  /** Called after a click on the logo. */
  onClick?: StateLinkProps['onClick'];
}

/** Contains only the logo, for pages without navigation. */
export const SimplifiedHeader = observer(function SimplifiedHeader({
  screenReaderTitle,
  customUiSref = 'main.home',
  onClick,
}: SimplifiedHeaderProps) {
  const { click } = useAnalyticsProps();
  return (
    <nav className="simplified-header" aria-label={texts.home}>
      {screenReaderTitle && (
        <VisuallyHidden>
          <h1>{screenReaderTitle}</h1>
        </VisuallyHidden>
      )}
      <StateLink id="simplified-header-home-logo" to={customUiSref} onClick={onClick} {...click('nav logo', 'click')}>
        <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} height="36" />
      </StateLink>
    </nav>
  );
});
