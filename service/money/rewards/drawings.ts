const petal = (angle: number, colour: string) =>
  `<path d="M64 98C40 82 44 44 64 26c20 18 24 56 0 72z" fill="${colour}" transform="rotate(${angle} 64 98)"/>`;
const rib = (x: number, y: number) => `<path d="M64 104L${x} ${y}" stroke="#B4552F" stroke-width="2.5"/>`;

/** The gifts, in their order. */
export const drawings = [
  `<path d="M26 54h62v18a28 28 0 0 1-28 28h-6a28 28 0 0 1-28-28z" fill="#5BA37C"/>
   <path d="M88 62h6a11 11 0 0 1 0 22h-9" fill="none" stroke="#5BA37C" stroke-width="7"/>
   <path d="M44 44c-6-8 6-11 0-20M66 44c-6-8 6-11 0-20" fill="none" stroke="#A5CFB8" stroke-width="5" stroke-linecap="round"/>
   <rect x="22" y="106" width="70" height="7" rx="3.5" fill="#3F7F5C"/>`,
  `${petal(-62, '#F7B6C8')}${petal(62, '#F7B6C8')}${petal(-32, '#F191AC')}${petal(32, '#F191AC')}${petal(0, '#E86A8E')}
   <path d="M24 104q40 16 80 0" fill="none" stroke="#5BA37C" stroke-width="7" stroke-linecap="round"/>`,
  `<path d="M64 104L6 74A64 64 0 0 1 122 74z" fill="#F3D9A8"/>
   <path d="M6 74A64 64 0 0 1 122 74l-12 6A51 51 0 0 0 18 80z" fill="#E07B4F"/>
   ${rib(22, 56)}${rib(42, 42)}${rib(64, 38)}${rib(86, 42)}${rib(106, 56)}
   <circle cx="64" cy="104" r="7" fill="#8A3E20"/>`,
  `<path fill-rule="evenodd" d="M64 16a48 48 0 1 0 0 96 48 48 0 0 0 0-96zM48 48h32v32H48z" fill="#E0A63A"/>
   <circle cx="64" cy="64" r="40" fill="none" stroke="#B77E1C" stroke-width="3"/>
   <path d="M48 48h32v32H48z" fill="none" stroke="#B77E1C" stroke-width="4"/>
   <path d="M64 30v10M64 88v10M30 64h10M88 64h10" stroke="#B77E1C" stroke-width="6" stroke-linecap="round"/>`,
  `<path d="M64 8v18" stroke="#D1463B" stroke-width="4"/><path d="M64 18l9 9-9 9-9-9z" fill="#D1463B"/>
   <circle cx="64" cy="62" r="20" fill="none" stroke="#7CC3A4" stroke-width="15"/>
   <circle cx="64" cy="62" r="26" fill="none" stroke="#A9DCC5" stroke-width="2.5"/>
   <path d="M64 90v10" stroke="#D1463B" stroke-width="4"/>
   <path d="M56 100h16v20M64 100v22M56 100v20" fill="none" stroke="#D1463B" stroke-width="4" stroke-linecap="round"/>`,
  `<rect x="18" y="14" width="92" height="7" rx="3.5" fill="#B77E1C"/>
   <path d="M28 21h72v76l-36 17-36-17z" fill="#D1463B"/>
   <path d="M28 97l36 17 36-17" fill="none" stroke="#F1C155" stroke-width="6"/>
   <path d="M48 40h32M48 56h32M48 72h32" stroke="#F7D98C" stroke-width="6" stroke-linecap="round"/>`,
];
