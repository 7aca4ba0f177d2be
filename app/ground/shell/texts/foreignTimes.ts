/** The pieces from which dates and times are put together. Other languages need other ones. */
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
