/*
 * Makes up questions with two answers, one of them right. The static GenerateQuestion picks a
 * creator by difficulty: the easy one calculates its sums, the hard one draws from a fixed list.
 * In the sums the wrong answer is near the right one but never equal to it.
 */
#include "game/minigames/quiz/mini00_question.h"

#include "engine/base/random.h"

namespace MiniGames::M00DM {

namespace {

// Range leaves out its upper end, so one is added to include it.
int Draw(int from, int to) { return GameRandom().Range(from, to + 1); }
bool Toss() { return Draw(0, 1) == 0; }

}   // namespace

Mini00Question Mi00QuestionCreator::GenerateQuestion(bool hardLevel) {
  return hardLevel ? Mi00HardQuestionCreator().GenerateQuestion() : Mi00EasyQuestionCreator().GenerateQuestion();
}

Mini00Question Mi00EasyQuestionCreator::GenerateQuestion() {
  // A toss decides on which side the right answer stands, and the index is set to match.
  const auto ask = [](const char* sum, int a, int b, int right, int wrong) {
    const std::string question = Format(sum, a, b);
    return Toss() ? Mini00Question{question, ToText(right), ToText(wrong), 0} : Mini00Question{question, ToText(wrong), ToText(right), 1};
  };
  switch (Draw(0, 3)) {
    case 0: {
      const int a = Draw(1, 8), b = Draw(1, 8), away = Draw(-4, 3);
      // An offset of 0 would make both answers right, so it is replaced by 1 to 3. For 3 + 5, an
      // offset of -4 offers 4 against 8.
      return ask("{0} + {1} = ?", a, b, a + b, a + b + (away ? away : Draw(1, 3)));
    }
    case 1: {
      const int a = Draw(1, 8), b = Draw(1, 8), away = Draw(1, 2);
      return ask("{0} - {1} = ?", a + b, a, b, Toss() ? b + away : b - away);
    }
    case 2: {
      const int x = Draw(2, 8), y = Draw(2, 8);
      // For 3 x 4 the wrong answer is 15 or 8, one row too many or too few.
      return ask("{0} x {1} = ?", x, y, x * y, Toss() ? (y + 1) * x : (x - 1) * y);
    }
    default: {
      const int a = Draw(2, 8), b = Draw(2, 8);
      // The dividend is built as a product, so the division leaves no remainder.
      return ask("{0} / {1} = ?", a * b, b, a, Toss() ? a + 1 : a - 1);
    }
  }
}

Mini00Question Mi00HardQuestionCreator::GenerateQuestion() {
  static const Mini00Question questions[] = {{"Who is the richest person in the world?", "Me", "Not Me", 1},
                                             {"let x^2 + 2x + 1 = 0 \n x = ?", "2", "-1", 1},
                                             {"let x + 2x = 6 \n x = ?", "2", "3", 0}};
  return questions[Draw(0, 2)];
}

}   // namespace MiniGames::M00DM
