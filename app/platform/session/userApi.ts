import type { User, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';

/** Whoever asks says what went wrong: after a lost reply he first finds out whether the change holds. */
const quiet = true;

/** The requests about who shops, how and where. */
export const userRequests = ({ http }: Services) => ({
  get: () => http.request<User>('GET', ['user'], { needs: 'id', quiet }),
  /** An empty body makes a new guest. */
  create: (body: object) => http.request<User>('POST', ['users'], { body, needs: 'id', quiet }),
  update: (body: object) => http.request<User>('PATCH', ['user'], { body, needs: 'id', quiet }),
  /** What is forbidden or missing has a page of its own. */
  getProfile: () => http.request<Partial<User>>('GET', ['user', 'profile'], { quiet: [403, 404] }),
  updateProfile: (body: object) => http.request<Partial<User>>('PATCH', ['user', 'profile'], { body, quiet }),
  getContext: () => http.request<UserContext>('GET', ['user', 'context'], { quiet }),
  updateContext: (body: UserContext) =>
    http.request<UserContext>('PATCH', ['user', 'context'], { body, timeout: 20_000, quiet }),
});
