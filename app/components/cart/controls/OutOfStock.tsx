import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import './controls.css';
import { ReasonTooltip } from './ReasonTooltip';
import { texts } from './texts';

/** Out-of-stock label of a line. Phones can't hover, so they show the reason below it. */
export const OutOfStock = observer(function OutOfStock() {
  const { mobileService } = useServices();
  const { outOfStock, outOfStockDescription } = texts;
  if (mobileService.isMobile)
    return (
      <p className="item-out-of-stock-reason">
        <strong className="item-out-of-stock">{outOfStock}</strong>
        <br />
        {outOfStockDescription}
      </p>
    );
  return (
    <ReasonTooltip text={outOfStockDescription}>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the focus shows the reason */}
      <strong className="item-out-of-stock" tabIndex={0}>
        {outOfStock}
      </strong>
    </ReasonTooltip>
  );
});
