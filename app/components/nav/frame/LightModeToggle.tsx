/*
 * Renders a button whose icon and text come from `eComLightService`. The code that switches the
 * mode is loaded on the click.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { loadActions } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';

/** Switches between the catering shop and the regular one. */
export const LightModeToggle = observer(function LightModeToggle(button: ComponentProps<'button'>) {
  const services = useServices();
  const { eComLightLinkIcon, eComLightModeToggleText } = services.eComLightService;

  async function toggle() {
    const { toggleEComLightMode } = await loadActions(services);
    await toggleEComLightMode(services);
  }

  // `disabled` and `onClick` follow the spread, so callers can't override them, unlike `id` and
  // `type`. The empty `catch` keeps a failed load or switch from becoming an unhandled rejection.
  return (
    <button
      type="button"
      id="nav-main-ecom-light"
      {...button}
      disabled={services.rootScope.modifyingOrder}
      onClick={() => void toggle().catch(() => {})}
    >
      <FontIcon className={eComLightLinkIcon} />
      {eComLightModeToggleText}
    </button>
  );
});
