import { observer } from 'mobx-react-lite';
import { Button, type ButtonAppearance, ButtonLink } from '../../../shared/kit/Button';
import { texts } from './texts';

/** Disabled for a gift card membership, which ends without a cancellation. */
export const CancelLink = observer(
  ({ isCoupon, variant }: Pick<ButtonAppearance, 'variant'> & { isCoupon: boolean }) =>
    isCoupon ? (
      <Button variant={variant} disabled>
        {texts.cancelMembership}
      </Button>
    ) : (
      <ButtonLink variant={variant} to="main.tlExpressCancel">
        {texts.cancelMembership}
      </ButtonLink>
    ),
);
