/*
 * Mounts the stack only while dialogs are open, so its page-wide effects end with the last one.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { DialogStack } from './DialogStack';

/** Renders the open dialogs. */
export const ModalHost = observer(function ModalHost() {
  return useServices().modals.dialogs.length > 0 && <DialogStack />;
});
