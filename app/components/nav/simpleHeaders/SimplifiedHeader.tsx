import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { StateLink, type StateLinkProps } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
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
  const { utilService } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <nav className="simplified-header" aria-label={texts.home}>
      {screenReaderTitle && (
        <VisuallyHidden>
          <h1>{screenReaderTitle}</h1>
        </VisuallyHidden>
      )}
      <StateLink id="simplified-header-home-logo" to={customUiSref} onClick={onClick} {...click('nav logo', 'click')}>
        <img src={utilService.loadAssetImage('images/header-logo.svg')} alt={texts.clientName} height="36" />
      </StateLink>
    </nav>
  );
});
