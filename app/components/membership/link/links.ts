export { AccountImport } from './accountImport';
export { CustomerLink } from './customerLink';
export { handleAccountLinks } from './handleAccountLinks';
