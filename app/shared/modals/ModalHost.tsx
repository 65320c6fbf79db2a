import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { ModalWindows } from './ModalWindows';

/** Where the windows of the page stand. */
export const ModalHost = observer(function ModalHost() {
  return useServices().modals.windows.length > 0 && <ModalWindows />;
});
