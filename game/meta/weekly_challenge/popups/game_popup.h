#pragma once

#include "engine/scene/component.h"

class Animator;
class Canvas;
class CanvasGroup;
class Image;

// The base of the weekly challenge's popups. They stand in the scene with a canvas of their own, and only the manager opens them:
// the navigator doesn't know them.
class GamePopup : public Component {
  COMPONENT(GamePopup, Component)

 public:
  void Open();
  virtual void OnEnter(bool isAnim);
  virtual void OnExit(bool isAnim);
  bool IsOpen() const;
  void CheckAutoShow();   // closed by the player: what else is due may open
  Ref<::Canvas> Canvas() const { return _canvas; }

 protected:
  void OnCreate() override { Init(); }
  void Init();
  void ScaleIn();
  void RestoreAnchors();
  static void PreventTouch(float seconds);   // from now on

  Ref<Node> moveablePanel;
  Ref<Image> background;
  Ref<CanvasGroup> canvasGroup;
  float durationIn = 0.4f, durationOut = 0.4f;

 private:
  Ref<::Canvas> _canvas;
  Vec2 _anchorMin, _anchorMax;
};
