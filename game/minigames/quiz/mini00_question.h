/*
 * Defines a question with two answers and the creators that produce it, easy or hard, behind one
 * static call.
 */
#pragma once

#include "engine/base/base.h"

namespace MiniGames::M00DM {

struct Mini00Question {
  std::string Question, Answer0, Answer1;
  // Index of the right answer, 0 for Answer0 and 1 for Answer1; any other number given to Answer
  // counts as wrong.
  int RightAnswer = 0;

  bool Answer(int answer) const { return answer == RightAnswer; }
  void SetRightAnswer(int answer) { RightAnswer = answer; }
};

class Mi00QuestionCreator {
 public:
  virtual ~Mi00QuestionCreator() = default;
  virtual Mini00Question GenerateQuestion() = 0;
  static Mini00Question GenerateQuestion(bool hardLevel);
};

class Mi00EasyQuestionCreator : public Mi00QuestionCreator {   // sums of small numbers
 public:
  Mini00Question GenerateQuestion() override;
};

class Mi00HardQuestionCreator : public Mi00QuestionCreator {
 public:
  Mini00Question GenerateQuestion() override;
};

}   // namespace MiniGames::M00DM
