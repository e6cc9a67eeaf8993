// Colours that several drawings share: [light, mid, dark] of one material.
export const INK = '#0c0f13';
export const GOLD = ['#fff0a8', '#ffc12e', '#9a6410'];
export const COIN_GOLD = ['#ffec9a', '#ffc12e', '#a86c10'];
export const SILVER = ['#ffffff', '#b4c0cb', '#5b6875'];
export const DARK_STEEL = ['#76848f', '#414d59', '#232a32'];
export const GREY_HAIR = ['#ffffff', '#b4bcc5', '#5c6570'];
