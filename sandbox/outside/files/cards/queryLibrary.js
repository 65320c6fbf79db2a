// Colpay's client only looks whether it is there.
window.jQuery ??= Object.assign(() => [], { fn: { jquery: '3.4.0' } });
