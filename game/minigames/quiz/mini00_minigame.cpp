/*
 * Runs a quiz in which each question has its own clock, and reports the result to the delegate.
 * Load sets up the game and holds it behind a loading screen; then OnUpdate runs the clock down
 * while AnswerThisQuestion moves on to the next question. A wrong answer or an expired clock
 * loses, and a right answer to the last question wins. _isPause stops both clock and answers,
 * while _isOver also blocks the pause button.
 */
#include "game/minigames/quiz/mini00_minigame.h"

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/minigames/framework/mini_game_services.h"

namespace MiniGames::M00DM {

DESCRIBE(Mini00Minigame, FIELDS(canvas, questionIndexText, questionText, questionTimeText, answer0Text, answer1Text)
                             OPERATIONS(AnswerThisQuestion, OnPauseButtonClicked))

namespace {
constexpr float kTimeForOne = 11;
}

void Mini00Minigame::Load(const ValueMap& map) {
  MiniGame::Load(map);
  SetupNewGame(map);
  canvas->SetSortingOrder(_canvasSortOrder);
  // SetupNewGame clears _isPause, so this has to come after it; the clock then stands still for
  // the two seconds of loading.
  _isPause = true;
  Delegate()->IMiniGame_SetActiveLoading(true);
  tween::Call(2, [self = Ref<Mini00Minigame>(this)] {
    if (!self) return;
    self->_isPause = false;
    self->Delegate()->IMiniGame_SetActiveLoading(false);
  });
}

void Mini00Minigame::SetupNewGame(const ValueMap& map) {
  _data = map;
  _questionIndex = 0;
  _totalQuestion = 3;
  _specialQuestion = -1;
  _isOver = false;
  if (map && map.Has("level")) {
    // _totalQuestion is the last index, not the count: level "5" gives 4, so five questions. Text
    // that isn't a number, or a level below 2, keeps the default 3, so four questions.
    const int last = ParseInt(map.Get("level").Text()).value_or(0) - 1;
    if (last >= 1) _totalQuestion = last;
    if (_totalQuestion >= 4) _specialQuestion = GameRandom().Range(0, _totalQuestion - 1);
  }
  SetupNewQuestion();
  _isPause = false;
}

void Mini00Minigame::SetupNewQuestion() {
  _question = Mi00QuestionCreator::GenerateQuestion(_questionIndex == _specialQuestion);
  questionText->SetText(_question.Question);
  answer0Text->SetText(_question.Answer0);
  answer1Text->SetText(_question.Answer1);
  questionIndexText->SetText(Format("Total: {0}/{1}", _questionIndex + 1, _totalQuestion + 1));
  _alltime = kTimeForOne;
  questionTimeText->SetText("Time: " + ToText(static_cast<int>(_alltime)));
}

void Mini00Minigame::OnUpdate() {
  // _alltime starts at -1, so nothing runs before the first question is set.
  if (_alltime <= 0 || _isPause) return;
  _alltime -= Time::Delta();
  questionTimeText->SetText("Time: " + ToText(static_cast<int>(_alltime)));
  if (_alltime <= 0) OnEndGame(false);
}

void Mini00Minigame::AnswerThisQuestion(int answer) {
  if (_isOver || _isPause) return;
  MiniGameAudioManager::PlaySound("Button");
  if (!_question.Answer(answer)) return OnEndGame(false);
  // With a last index of 3, the fourth right answer raises the index to 4 and wins.
  if (++_questionIndex > _totalQuestion) return OnEndGame(true);
  SetupNewQuestion();
}

void Mini00Minigame::OnEndGame(bool win) {
  _isPause = _isOver = true;
  MiniGameAudioManager::PlaySound(win ? "Win" : "Lose");
  Delegate()->IMiniGame_EndGame(win);
}

void Mini00Minigame::OnPauseButtonClicked() {
  if (_isOver) return;
  _isPause = true;
  Delegate()->IMiniGame_PauseGame();
}

void Mini00Minigame::ResumeGame() {
  MiniGame::ResumeGame();
  _isPause = false;
}

void Mini00Minigame::ReviveGame() {
  MiniGame::ResumeGame();
  _alltime = kTimeForOne;
  _isPause = _isOver = false;
}

void Mini00Minigame::RestartGame() {
  MiniGame::RestartGame();
  // The values kept from Load give the same number of questions, but the questions are drawn anew.
  SetupNewGame(_data);
}

void Mini00Minigame::ExitGame() {
  MiniGame::ExitGame();
  _isPause = false;
}

}   // namespace MiniGames::M00DM
