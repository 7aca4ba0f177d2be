import {useEffect, useState} from 'react';
import {Image, type ImageProps} from 'react-native';

/** Longer pictures than this are more than a phone's memory takes. */
const TALLEST = 9000;

type Size = {width: number; height: number};

/** The size at which a picture is drawn, given what the page knows of it (0: nothing) and what it measures itself. */
export function fit({width, height}: Size, natural: Size): Size {
  if (!natural.width || !natural.height) return {width, height};
  const ratio = natural.width / natural.height;
  if (width && !height) return {width, height: Math.min(TALLEST, Math.min(width, natural.width) / ratio)};
  if (height && !width) return {width: Math.min(height, natural.height) * ratio, height};
  return width ? {width, height} : natural;
}

/** A picture that finds the measures that the page leaves open. */
export function FittedImage({
  width = 0,
  height = 0,
  style,
  ...props
}: Omit<ImageProps, 'width' | 'height'> & Partial<Size>) {
  const [size, setSize] = useState({width, height});
  const {source} = props;
  const uri = source && typeof source === 'object' && 'uri' in source ? source.uri : undefined;
  const [first] = useState(uri);
  useEffect(() => {
    if (!first) return;
    let shown = true;
    Image.getSize(
      first,
      (w, h) => shown && setSize(given => fit(given, {width: w, height: h})),
      () => {},
    );
    return () => void (shown = false);
  }, [first]);
  return <Image {...props} style={[size, style]} />;
}
