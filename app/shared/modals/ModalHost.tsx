import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { DialogStack } from './DialogStack';

/** Where the windows of the page stand. */
export const ModalHost = observer(function ModalHost() {
  return useServices().modals.dialogs.length > 0 && <DialogStack />;
});
