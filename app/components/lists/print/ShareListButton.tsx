/*
 * Draws a button whose props are the list itself and hands them to `shareList` on a click. That
 * function picks the share plugin by runtime, so in a plain browser the click has no effect beyond
 * analytics.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { type SharedList, shareList } from './shareList';
import { texts } from './texts';

/** Shares the in-store list from the phone app. */
export const ShareListButton = observer(function ShareListButton(list: SharedList) {
  const services = useServices();
  const { click } = useAnalyticsProps();
  return (
    <Button
      variant="plain"
      fullWidth
      iconBefore="icon-share"
      {...click('side cart share button', 'click')}
      onClick={() => void shareList(services, list)}
    >
      {texts.shareList}
    </Button>
  );
});
