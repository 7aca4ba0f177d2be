/** Signs of many kinds are told apart by their colour. Each stands out at 3 to 1, also from the light tint of itself. */
export const hues = {red: '#D8483F', orange: '#C2630F', green: '#23855A', blue: '#2A74DB', violet: '#7B61D9'};

/** Brass for the side with characters, darker copper for the side with the mint's mark: told apart at a glance. */
export const metals = {
  brass: {light: '#FBE7B0', middle: '#DDAF55', dark: '#A2712A', rim: '#FFF3D0', edge: '#8A5C1B', ink: '#5A390B'},
  copper: {light: '#EBC39A', middle: '#BC7F4A', dark: '#7C4A22', rim: '#F7DCBF', edge: '#6B3E19', ink: '#4A2810'},
  shadow: '#7A520F',
};

/** The colours that writers may give their words. The values stand in texts that are already written. */
export const written = {深灰: '#333333', 浅灰: '#999999', 蓝色: '#2F86FE', 橙色: '#FFb01c', 红色: '#F20000'};
