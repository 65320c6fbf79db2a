// The stages after the first, in one file.
export { CartListTransfer } from '../../lists/transfer/CartListTransfer';
export { ConfirmationStage } from './ConfirmationStage';
export { StoreStage } from './StoreStage';
export { TimeslotStage } from './TimeslotStage';
