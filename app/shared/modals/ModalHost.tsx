import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';

/** Where the windows of the page stand. */
export const ModalHost = observer(function ModalHost() {
  const { View, windows } = useServices().modals;
  return View && windows.length > 0 && <View />;
});
