import { type RecordingOptions, RecordingPresets, setAudioModeAsync, useAudioRecorder } from 'expo-audio';
import { useEffect, useRef, useState } from 'react';
import { notify } from '#/core/notify';
import { useStillHere } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { sizeOf } from './files';
import { allowMicrophone } from './microphone';
import { keepQuiet, playSound } from './sounds';

/** A voice needs no more. What browsers record by themselves, iPhones can't play. */
const quality: RecordingOptions = {
  ...RecordingPresets.HIGH_QUALITY,
  bitRate: 64_000,
  web: { mimeType: 'audio/mp4' },
};

/** Heard on a silenced phone, too, as a recorder asks for it. */
const manners = { playsInSilentMode: true } as const;

/** For who has let go before anything was recorded. */
export const tellToHold = () => notify.toast('Press and hold to send a voice clip');

/** In milliseconds: what is shorter holds no sound that can be played. */
const SHORTEST = 300;

/** One press of the button: recording lasts as long. */
class Hold {
  isOver = false;
  end = () => {};
  readonly over = new Promise<void>(resolve => {
    this.end = () => {
      this.isOver = true;
      resolve();
    };
  });
}

export interface VoiceNote {
  isRecording: boolean;
  /** How long the note is so far. */
  seconds: number;
  hold: () => void;
  release: () => void;
}

/**
 * Records for as long as the user holds a button, and hands over where the note lies: in a file of its own.
 * A note that is cut off because the screen closes is dropped.
 */
export function useVoiceNote(onRecorded: (uri: string) => void): VoiceNote {
  const recorder = useAudioRecorder(quality);
  const isStillHere = useStillHere();
  const [startedAt, setStartedAt] = useState<number>();
  const seconds = useSecondsSince(startedAt);
  const current = useRef<Hold>(undefined);
  const release = () => current.current?.end();
  useEffect(() => () => current.current?.end(), []);

  /** Resolves with how long it was. */
  async function take(hold: Hold): Promise<number> {
    await setAudioModeAsync({ ...manners, allowsRecording: true });
    await recorder.prepareToRecordAsync(quality);
    // Also when the button was released meanwhile: only a recorder that runs can be stopped.
    recorder.record();
    const start = Date.now();
    if (!hold.isOver) setStartedAt(start);
    await hold.over;
    const length = Date.now() - start;
    setStartedAt(undefined);
    await recorder.stop().catch(failure => {
      // On phones it ends together with the screen.
      if (isStillHere()) throw failure;
    });
    return length;
  }

  const [record] = useSubmit(async (hold: Hold) => {
    if (!(await allowMicrophone())) {
      return notify.alert(
        'Info',
        'Please allow the app to access audio and storage settings under app permissions.',
      );
    }
    // Who answers the system's question has let go of the button.
    if (hold.isOver) return tellToHold();
    playSound('startrecording');
    // On iPhones the sound of a message that comes meanwhile would end the recording.
    const end = keepQuiet();
    const length = await take(hold).finally(async () => {
      end();
      // iPhones that still may record begin by themselves when the application comes back to the front.
      await setAudioModeAsync(manners).catch(() => {});
    });
    if (!isStillHere()) return;
    playSound('stoprecording');
    if (length < SHORTEST) return tellToHold();
    const { uri } = recorder;
    if (uri && (await sizeOf(uri))) onRecorded(uri);
  });

  return {
    isRecording: startedAt !== undefined,
    seconds,
    hold() {
      current.current?.end();
      current.current = new Hold();
      record(current.current);
    },
    release,
  };
}

function useSecondsSince(start: number | undefined): number {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    setSeconds(0);
    if (start === undefined) return;
    const timer = setInterval(() => setSeconds(Math.floor((Date.now() - start) / 1000)), 250);
    return () => clearInterval(timer);
  }, [start]);
  return seconds;
}
