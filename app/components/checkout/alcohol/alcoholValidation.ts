import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import type { Services } from '../../../shell/services';
import { AlcoholErrorDialog, type AlcoholErrorProps } from './AlcoholErrorDialog';
import { DateOfBirthDialog } from './DateOfBirthDialog';

export const DATE_OF_BIRTH_FORMAT = 'MMDDYYYY';

dayjs.extend(customParseFormat);

/** Age check for orders with alcohol. The date of birth is kept in memory only. */
export class AlcoholValidation {
  private pendingDialog: Promise<void> | undefined;

  constructor(private readonly services: Services) {}

  shouldShowModal() {
    const { cartService, config } = this.services;
    return (
      cartService.getHasAlcohol() && config.alcoholCompliance.enabled && !this.isDateOfBirthValid(this.getDateOfBirth())
    );
  }

  /** True if the reserved timeslot doesn't allow alcohol. */
  get isAlcoholDisallowedAtTime() {
    const { cartService, reservationService } = this.services;
    return cartService.getHasAlcohol() && reservationService.reservation?.timeslot.allow_alcohol === false;
  }

  /** Expects an existing date in the format "MMDDYYYY". */
  isDateOfBirthValid(date: string | undefined) {
    return Boolean(date) && dayjs(date, DATE_OF_BIRTH_FORMAT, true).isValid() && this.isBirthDateAlcoholEligible(date);
  }

  private isBirthDateAlcoholEligible(date: string | undefined) {
    const age = dayjs().diff(dayjs(date, DATE_OF_BIRTH_FORMAT), 'month', true) / 12;
    return age >= this.services.config.alcoholCompliance.minAge;
  }

  getDateOfBirth() {
    return this.services.cartService.dateOfBirth;
  }

  setDateOfBirth(date: string) {
    this.services.cartService.dateOfBirth = date;
  }

  clearDateOfBirth() {
    this.services.cartService.dateOfBirth = undefined;
  }

  /** Resolves after a valid date was entered; rejects if the shopper cancels. Calls share one dialog. */
  open(): Promise<void> {
    const { config, modals } = this.services;
    const options = { keyboard: false, backdrop: 'static', label: config.alcoholCompliance.title } as const;
    this.pendingDialog ??= modals
      .open(() => DateOfBirthDialog, {}, options)
      .result.finally(() => {
        this.pendingDialog = undefined;
      });
    return this.pendingDialog;
  }

  /** Shows an error before the order is sent, and a warning after the server has rejected it. */
  openError(why: AlcoholErrorProps = {}) {
    return this.services.errorModalService.openCustom(() => AlcoholErrorDialog, why);
  }
}
