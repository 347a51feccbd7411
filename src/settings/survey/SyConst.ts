/** The `specific_type` of a question. */
export const EType = { single: 1, drop: 2, many: 3, write: 4, matrix: 5, info: 6 } as const;

/** The `topic_type` of a question. */
export const Topic = { choice: 1, text: 2 } as const;

export const SurveyStatus = { unanswered: 0, answered: 1, claimed: 2 } as const;

export const MAX_CHOICES = 3;
