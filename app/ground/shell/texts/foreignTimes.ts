/** Where dates and times are put together from pieces, other languages need other pieces. */
export const foreignTimes = {
  en_US: {
    public: {
      timePlugln: {
        year: ' ',
        month: '-',
        day: ' ',
        today: '',
        yesterday: 'yesterday ',
        just: 'just now',
        minuteBefore: ' min ago',
        hourBefore: ' h ago',
      },
      timeLong: {months: ' months', days: ' days', hours: ' h', minutes: ' min', second: ' s'},
    },
  },
};
