/** The application's own short sounds. */
export const soundFiles = {
  chatnotif: require('#/assets/sounds/chatnotif.mp3'),
  chatnotifsm: require('#/assets/sounds/chatnotifsm.mp3'),
  yougotquerls: require('#/assets/sounds/yougotquerls.mp3'),
  startrecording: require('#/assets/sounds/startrecording.mp3'),
  stoprecording: require('#/assets/sounds/stoprecording.mp3'),
};

export type Sound = keyof typeof soundFiles;
