// All lazy-loaded stages, in one chunk.
export { CartListTransfer } from '../../lists/transfer/CartListTransfer';
export { ConfirmationStage } from './ConfirmationStage';
export { StoreStage } from './StoreStage';
export { TimeslotStage } from './TimeslotStage';
