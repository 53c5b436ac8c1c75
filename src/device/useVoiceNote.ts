import { type RecordingOptions, RecordingPresets, setAudioModeAsync, useAudioRecorder } from 'expo-audio';
import { useEffect, useRef, useState } from 'react';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { sizeOf } from './files';
import { allowMicrophone } from './microphone';
import { muteAppSounds, playSound } from './sounds';

/** 64 kbit/s is enough for a voice. Browsers have to record MP4, as iPhones can't play their default format. */
const quality: RecordingOptions = {
  ...RecordingPresets.HIGH_QUALITY,
  bitRate: 64_000,
  web: { mimeType: 'audio/mp4' },
};

/** Recording requires a mode in which sounds also play on a silenced phone. */
const audioMode = { playsInSilentMode: true } as const;

/** For users who released the button before anything was recorded. */
export const showHoldHint = () => notify.toast('Press and hold to send a voice clip');

/** In milliseconds: a shorter recording contains no sound that can be played. */
const SHORTEST = 300;

/** One press of the button. The recording ends when the press does. */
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
 * Records while the user holds a button, and then calls `onRecorded` with the address of the new file. If the scene
 * closes during the recording, the note is dropped.
 */
export function useVoiceNote(onRecorded: (uri: string) => void): VoiceNote {
  const recorder = useAudioRecorder(quality);
  const isStillHere = useStillHere();
  const [startedAt, setStartedAt] = useState<number>();
  const seconds = useSecondsSince(startedAt);
  const current = useRef<Hold>(undefined);
  const release = () => current.current?.end();
  useEffect(() => () => current.current?.end(), []);

  /** Records until the button is released. Resolves with the length in milliseconds. */
  async function recordUntilReleased(hold: Hold): Promise<number> {
    await setAudioModeAsync({ ...audioMode, allowsRecording: true });
    await recorder.prepareToRecordAsync(quality);
    // Starts even if the button was released meanwhile, because only a running recorder can be stopped.
    recorder.record();
    const start = Date.now();
    if (!hold.isOver) setStartedAt(start);
    await hold.over;
    const length = Date.now() - start;
    setStartedAt(undefined);
    await recorder.stop().catch(failure => {
      // On phones the recorder is already gone once the scene has closed.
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
    // The user had to release the button to answer the system's permission dialog.
    if (hold.isOver) return showHoldHint();
    playSound('startrecording');
    // On iPhones the sound of a new message would end the recording.
    const end = muteAppSounds();
    const length = await recordUntilReleased(hold).finally(async () => {
      end();
      // If the mode still allowed recording, iPhones would record again when the application returns to the front.
      await setAudioModeAsync(audioMode).catch(() => {});
    });
    if (!isStillHere()) return;
    playSound('stoprecording');
    if (length < SHORTEST) return showHoldHint();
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
