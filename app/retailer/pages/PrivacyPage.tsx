/*
 * Shows the privacy policy as fixed markup, without props, state or services. The contact data at
 * the end comes from `TrelliscoContact`, which the terms page shares, so a change there shows on
 * both pages. The stylesheet is imported for its effect alone and is shared with the other footer
 * pages.
 */
import { TrelliscoContact } from './TrelliscoContact';
import './pages.css';

/**
 * Both `footerPages` and `pages/module` refer to this export by name, for the state
 * `main.privacyPolicy`; a new name has to be changed in both.
 */
export function PrivacyPage() {
  // The list and the contact block stand beside the paragraphs, not inside them, because HTML
  // allows neither a `ul` nor an `address` within a `p`.
  return (
    <div className="view footer-page privacy">
      <h1>Privacy Policy</h1>
      <p>
        <strong>Additional Terms.</strong> This policy tells how Trellisco handles your information when you shop with
        Dunmore online. Dunmore has a privacy statement of its own.
      </p>
      <p>
        <strong>Information we collect</strong>
      </p>
      <p>
        We collect what you give us: your name, addresses, telephone number, email address, what you order, and how you
        pay. Card numbers are kept by our payment providers.
      </p>
      <ul>
        <li>
          <strong>Location information.</strong> If you allow it, we use the position of your device to find stores and
          addresses near you.
        </li>
        <li>
          <strong>Cookies, pixels and other tracking technologies.</strong> They keep you signed in, remember your cart,
          and show us how the services are used.
        </li>
        <li>
          <strong>Log information.</strong> Our servers record when and with which device and browser you use the
          services.
        </li>
      </ul>
      <p>
        <strong>How we use your information</strong>
      </p>
      <p>
        To pick and deliver your orders, to answer your questions, to show you offers that suit you, to prevent fraud,
        and to make the services better.
      </p>
      <p>
        <strong>What we share</strong>
      </p>
      <p>
        We share with Dunmore, with the people who pick and deliver your order, and with companies that work for us,
        what they need for it. We share information with authorities where the law demands it.
      </p>
      <p>
        <strong>Changes to this Policy</strong>
      </p>
      <p>We may change this policy. We tell you of important changes before they apply.</p>
      <p>
        <strong>For Residents of California</strong>
      </p>
      <p>
        You may ask what we know about you, have it corrected or deleted, and object to its sale. We treat you the same
        if you do.
      </p>
      <p>
        <strong>Contact Information</strong>
      </p>
      <TrelliscoContact />
    </div>
  );
}
