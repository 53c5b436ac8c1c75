import { type ComponentProps, type ReactNode, useEffect, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors } from '../theme';
import { SpinnerOverlay } from '../waiting/SpinnerOverlay';
import { TitleContext } from './CollapsingHeader';
import { SavingContext } from './FooterButton';
import { Header } from './Header';
import { StatusIcons } from './StatusIcons';

export interface ScreenProps
  extends Pick<ComponentProps<typeof Header>, 'title' | 'plain' | 'onBack' | 'start' | 'action'> {
  /** Shown instead of the header with the title; null for none. */
  header?: ReactNode;
  /** Drawn below the content, down to the device's edge: a `FooterButton`, a `FooterClose`, a `Footer`. */
  footer?: ReactNode;
  /** For endless content like a feed. The Tab key reaches the footer first, as it never gets past the feed. */
  isEndless?: boolean;
  /** True during a request: blocks all touches below the header, and shows a spinner after a moment. */
  isBusy?: boolean;
  /**
   * True while a form is being saved. Works like `isBusy`, but only for a moment: if the request takes long, the user
   * can read and type on, and only the form's button stays busy. Not for a form that closes or is emptied once it is
   * saved: a late correction would be lost.
   */
  isSaving?: boolean;
  /** Puts the content into a `ScrollView`. Not for lists, which scroll by themselves. */
  scrolls?: boolean;
  background?: string;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** In milliseconds. Most forms are saved sooner. */
const MOMENT = 5000;

/** True once saving takes long, and at once if the scene opens while its form is still being saved. */
function useIsLong(isSaving: boolean): boolean {
  const [isLong, setLong] = useState(isSaving);
  useEffect(() => {
    if (!isSaving) return;
    const timer = setTimeout(() => setLong(true), MOMENT);
    return () => {
      clearTimeout(timer);
      setLong(false);
    };
  }, [isSaving]);
  return isLong;
}

/** The frame of a scene: header, content, footer and spinner, with regard to the safe area. */
export function Screen({
  header,
  footer,
  isEndless = false,
  isBusy = false,
  isSaving = false,
  scrolls = false,
  background = Colors.WHITE,
  contentStyle,
  children,
  ...bar
}: ScreenProps) {
  const insets = useSafeAreaInsets();
  const isLong = useIsLong(isSaving);
  const [titleHeight, setTitleHeight] = useState(0);
  const inside = { ...insets, top: header === null ? insets.top : 0, bottom: 0 };
  const isBlocked = isBusy || (isSaving && !isLong);
  const below = footer || <View style={{ height: insets.bottom }} />;
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      {header === null && <StatusIcons on={background} />}
      {header === undefined ? <Header {...bar} /> : header}
      <View style={[styles.body, isEndless && styles.fromBelow]}>
        <SavingContext value={isLong}>
          {isEndless && below}
          <SafeAreaInsetsContext value={inside}>
            {scrolls ? (
              <ScrollView
                style={styles.content}
                contentContainerStyle={contentStyle}
                keyboardShouldPersistTaps="handled"
              >
                {children}
              </ScrollView>
            ) : (
              <TitleContext value={{ isBusy: isBlocked, setTitleHeight }}>
                <View style={[styles.content, contentStyle]}>{children}</View>
              </TitleContext>
            )}
          </SafeAreaInsetsContext>
          {!isEndless && below}
        </SavingContext>
        <SpinnerOverlay top={titleHeight} loadingStatus={isBlocked} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { flex: 1 },
  fromBelow: { flexDirection: 'column-reverse' },
  content: { flex: 1 },
});
