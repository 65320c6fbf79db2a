// Everything that signing in and out needs: in one file, fetched with the shopper's first action.
export { AuthApi } from './authApi';
export { answerRefusal, askToSignIn } from './guardAnswers';
export { findSignedIn, goOnSignedIn, logIn } from './logIn';
export { logOut } from './logOut';
