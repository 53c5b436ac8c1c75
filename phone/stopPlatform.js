module.exports = () => globalThis.closePlatform();
