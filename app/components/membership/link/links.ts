export { AccountImport } from './accountImport';
export { CustomerLink } from './customerLink';
export { askForPage, followSignIn } from './followLinks';
