/*
 * Plays an advertisement film and presses the back key twice: after one second it is swallowed,
 * after six it closes the film.
 */
#include "engine/device/input.h"
#include "services/screens/ad_screens.h"
#include "tests/rig/rig.h"

using ScreensTest = Rig;

TEST_F(ScreensTest, TheBackKeyBelongsToTheAdvertisement) {
  Services::SetAttended(true);
  bool closed = false;
  PlayAdFilm("Ads.Show", {.OnClosed = [&] { closed = true; }});
  Run(1);
  Back();
  EXPECT_FALSE(closed);
  EXPECT_FALSE(Input::BackWentDown()) << "the game beneath would act on it";
  Run(5);
  Back();
  EXPECT_TRUE(closed);
}
