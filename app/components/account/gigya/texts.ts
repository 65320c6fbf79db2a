import { wording } from '../../../shell/wording';
import { texts as above } from '../signIn/texts';

export const texts = wording({ profileSaved: 'Profile updated successfully.', success: 'Success' }, above);
