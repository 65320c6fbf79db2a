// Everything that a failure needs to be told: in one file, fetched before the connection may be gone.
export { ErrorModal } from './ErrorModal';
export { ModalWindows } from './ModalWindows';
