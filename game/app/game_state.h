#pragma once

#include "engine/scene/component.h"

class Canvas;
class CanvasGroup;
class CanvasScaler;
class ComponentHolder;
class GraphicRaycaster;
class Image;

ENUM(StateStatus, NotInitialized, Initialized, DidEnter, DidExit)

// The base of every screen and popup; it lies beside the screen's own canvas. Only StateManager opens and closes it.
// An override calls the base operation, or sets the status itself.
class GameState : public Component {
  COMPONENT(GameState, Component)

 public:
  virtual void Init(bool isLazyLoading);
  virtual void OnEnter(bool isAnim);   // read Parameter here: it is empty again once the screen exits
  virtual void OnExit(bool isAnim);
  virtual void GoBack();   // the panel slides back to its place
  virtual void OnKeyBack() {}
  virtual void OnAppear();                             // a popup above closed
  virtual void ShowMessage(const std::string& text);   // floats up and fades; a newer one takes its place
  void Close();                                        // a popup closes itself, whatever has opened above it meanwhile
  void ShowTopRightFunctionButton();                   // of a full screen: popups hide it
  void HideTopRightFunctionButton();

  ::StateStatus Status() const { return StateStatus; }
  const Value& Parameter() const { return parameter; }   // what the opener passed
  void SetParam(Value next) { parameter = std::move(next); }
  bool IsLazyLoading() const { return _isLazyLoading; }   // made when opened, destroyed when closed
  float DurationIn() const { return durationIn; }
  float DurationOut() const { return durationOut; }

  const Ref<::Canvas>& Canvas();
  const Ref<::GraphicRaycaster>& GraphicRaycaster();
  const Ref<::CanvasScaler>& CanvasScaler();
  bool IsShown();

 protected:
  virtual bool CanAutoShowPopup() { return _popupShowCount < 1; }
  virtual void SetPanelMessageStartPosition(Ref<Node> rect);
  virtual Ref<Node> GetParentTransformForMessage() { return GetNode(); }
  virtual Vec2 GetMessageStartPosition() { return {0, 92.38f}; }
  virtual Vec2 GetMessageEndPosition() { return {0, 160.38f}; }
  void RestoreAnchors();   // of the panel

  ::StateStatus StateStatus = ::StateStatus::NotInitialized;
  Ref<Node> moveablePanel;
  Ref<Image> background;
  float durationIn = 0.4f, durationOut = 0.4f;
  Ref<CanvasGroup> _canvasGroup;   // for screens that fade themselves
  int _popupShowCount = 0;         // appear calls since the last enter
  Ref<ComponentHolder> PanelMessage;
  Ref<Node> TRButton;   // at the top right of a full screen

 private:
  Routine FloatMessage(std::string text);

  Ref<::Canvas> _canvas;
  Ref<::GraphicRaycaster> _graphicRaycaster;
  Ref<::CanvasScaler> _canvasScaler;
  Vec2 _anchorMin, _anchorMax;
  bool _isLazyLoading = false;
  Value parameter;
};
