#pragma once

#include "game/minigames/framework/mini_game.h"
#include "game/minigames/quiz/mini00_question.h"

class Canvas;
class Text;

namespace MiniGames::M00DM {

// A quiz against the clock: one wrong answer loses. The list of games doesn't offer it; it shows how a side game is written.
class Mini00Minigame : public MiniGame {
  COMPONENT(Mini00Minigame, MiniGame)

 public:
  void Load(const ValueMap& map) override;
  void ResumeGame() override;
  void ReviveGame() override;   // the same question, with a fresh clock
  void RestartGame() override;
  void ExitGame() override;

  void SetupNewGame(const ValueMap& map);   // "level" questions; from five on, one of them is hard
  void SetupNewQuestion();
  void AnswerThisQuestion(int answer);
  void OnEndGame(bool win);
  void OnPauseButtonClicked();

 protected:
  void OnUpdate() override;

 private:
  Ref<Canvas> canvas;
  Ref<Text> questionIndexText, questionText, questionTimeText, answer0Text, answer1Text;
  Mini00Question _question;
  int _questionIndex = 0, _totalQuestion = 5, _specialQuestion = 5;   // counted from 0; special -1: none
  bool _isPause = false, _isOver = false;
  float _alltime = -1;
  ValueMap _data;
};

}   // namespace MiniGames::M00DM
