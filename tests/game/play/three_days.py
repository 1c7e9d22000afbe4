#!/usr/bin/env python3
"""Plays the first three days of a new player, using touches only. The clock is set forward between the days.

    three_days.py PROGRAM [--levels 15] [--seed 2] [--pictures FOLDER]

The player plays one level after another and overlooks some dangers. On each day, the player also presses every button
once and leaves each screen with the back key. Payments fail on the first day and succeed on the later ones.
"""
import argparse
import pathlib
import random
import sys
import tempfile

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[3] / "tools"))
import play_levels  # noqa: E402

DAY, START = 86400, 1_800_000_000
TO_A_LEVEL = ["UIUserPrivacy/Frame/Agree", "StoryPanel/Dark", "DemoStartPanel/Frame/Start", "ChallengePanel/Start",
              "GameLevelsPanel/Pages/Levels/{}", "UIFightValuePanel/Start", "DemoRolesPanel1/Bottom/Start/Play",
              "ActivityPanel/Start", "MainPanel/Start"]  # fmt: skip
RESULTS = {"GameResultPanel": "Next", "ChallengeResultPanel": "Back"}
# buttons that the tour of the screens must not press
LEAVES = {"DemoStartPanel/Frame/Start", "ChallengePanel/Start", "ActivityPanel/Start", "MainPanel/Drawer/Exit"}
DAY_ENDS = {1: 0.35, 2: 0.65, 3: 1}  # fraction of the levels that are won by the end of each day


class Player:
    def __init__(self, options, data):
        self.options, self.data, self.pictures = options, data, 0
        self.luck, self.errors = random.Random(options.seed), set()
        self.start(1)

    def start(self, day):
        self.game = play_levels.Game(self.options.program, self.data,
                                     *(["--draw", "offscreen"] if self.options.pictures else []))
        for command in (f"seed {day}", f"set DateUtil.standsAt {START + day * DAY}", "scene 0", "step 3"):
            self.game(command)

    def end(self):
        self.errors |= set(play_levels.errors(self.game))
        code = self.game.end()
        assert code == 0, f"the game ended with exit code {code}"

    # ---- Basic actions
    def panels(self):
        return [path.split("/")[-1].removesuffix("(Clone)") for path in self.game("get UIManager.showUIList")]

    def press(self, button):
        panel, _, path = button.partition("/")
        return self.game.tries(f"press Screens/UIPanel/{panel}(Clone)/{path}")

    def wait(self, seconds):
        self.game(f"step {seconds}")

    def take_picture(self, name):
        if self.options.pictures:
            self.game(f"shot {self.options.pictures}/{self.pictures:03}_{name.replace('/', '-')}.png 360 640")
            self.pictures += 1

    def go_back(self):
        self.game("key Escape down")
        self.wait(0.05)
        self.game("key Escape up")
        self.wait(0.6)

    def finish_story(self):  # if a story is being told
        while self.press("StoryPanel/Dark"):
            self.wait(0.3)

    # ---- Levels
    def enter(self, level):
        failures = 0
        for _ in range(200):
            if self.game("get Master.GameState") == "Running" and self.panels()[-1:] == ["GameRunPanel"]:
                return
            failures = 0 if any(self.press(button.format(level)) for button in TO_A_LEVEL) else failures + 1
            if failures > 5 and self.press("GameLevelsPanel/Previous"):  # the level is on an earlier page of the map
                failures = 0
            self.wait(0.3)
        raise AssertionError(f"{level} can't be started: {self.panels()}")

    def follow_lesson(self, gesture):
        if gesture != "Click":
            return self.game(f"swipe {gesture.lower()}")
        fish = self.game("get " + self.game("find TapAttackLocal")[0] + "/Fish/Body:SceneObject.position")
        x, y, _ = play_levels.on_screen(self.game, fish)
        for phase in ("begin", "end"):
            self.game(f"touch 1 {phase} {x:.0f} {y:.0f}")
            self.wait(0.02)

    def play(self, level):
        """Returns whether the level was won."""
        self.enter(level)
        runner = play_levels.Runner(self.game, overlooks=lambda: self.luck.random() < 0.1)
        revives, picture = 0, 10
        while runner.time < 500:
            if self.game("get TutorialManager.isShowUI"):
                self.follow_lesson(self.game("get TutorialManager.showGesture"))
            runner.go()
            if runner.time > picture:
                self.take_picture(level)
                picture += 20
            panel = (self.panels() or [""])[-1]
            if panel == "GameResurrectPanel":
                self.wait(1)
                self.take_picture(f"{level}-died")
                self.decide("Revive" if revives < 2 else "Close")
                revives += 1
            elif panel in RESULTS:
                self.wait(3)
                self.take_picture(f"{level}-result")
                isWon = panel == "GameResultPanel" and self.game("get GameResultUI.overMessage.starNumber") > 0
                self.press(f"{panel}/{RESULTS[panel]}")
                self.wait(2)
                return isWon
        raise AssertionError(f"{level} doesn't end: {self.panels()}, {self.game('call RunKeeper.holders []')}")

    def decide(self, button):
        """Presses a button on the revive screen. If the screen offers an upgrade first, the player buys it."""
        for step in ("GameResurrectPanel/Upgrade", "RoleUpgradePanel/Frame/Up/Upgrade", "RoleUpgradePanel/Frame/Close"):
            self.press(step)
            self.wait(1)
        assert self.press(f"GameResurrectPanel/{button}"), self.panels()
        self.wait(1)

    def leave(self, level):  # in the middle of the run
        self.enter(level)
        for _ in range(20):  # the opening scene can't be paused
            self.go_back()
            if "GamePausePanel" in self.panels():
                break
        assert self.press("GamePausePanel/Frame/Continue")
        seen = set()
        for _ in range(60):  # the countdown before the run resumes
            self.wait(0.1)
            seen.add(self.game("get Master.GameState"))
            if "Running" in seen: break
        assert "Running" in seen, (seen, self.panels())
        self.go_back()
        for button in ("GamePausePanel/Frame/Back", "BackMainPanel/Frame/Leave"):
            assert self.press(button), self.panels()
            self.wait(0.5)
        for _ in range(100):
            if self.panels() and "GameRunPanel" not in self.panels():
                return
            self.wait(0.2)
        raise AssertionError(f"the run can't be left: {self.panels()}")

    def play_until(self, won, last):
        while won < last:
            tries = next((n for n in range(1, 6) if self.play(f"Level{won + 1}")), None)
            assert tries, f"level {won + 1} can't be won"
            won += 1
        return won

    # ---- Screens
    def go_home(self):
        for _ in range(20):
            panels = self.panels()
            if panels == ["MainPanel"]:
                return
            self.finish_story()
            self.go_back()
            if self.panels() == panels:
                self.wait(3)  # the screen may still be showing something
        raise AssertionError(f"the screen can't be left: {self.panels()}")

    def open_by(self, way):
        self.go_home()
        for button in way:
            self.press(button)
            self.wait(0.8)
            self.finish_story()

    def buttons(self, panel):
        start = f"Screens/UIPanel/{panel}(Clone)/"
        return [f"{panel}/{path.removeprefix(start)}" for path in self.game("find Button") if path.startswith(start)]

    def find_new(self, panel, way, pressed):
        """Returns the last button that hasn't been pressed yet. It may have appeared just now."""
        if self.panels()[-1:] != [panel]:
            self.open_by(way)
        buttons = self.buttons(panel) if self.panels()[-1:] == [panel] else []
        return next((b for b in reversed(buttons) if b not in pressed and "Levels/Level" not in b), None)

    def tour(self, deepest=5):
        """Presses every button once and returns the number of screens found."""
        ways, to_see, pressed = {"MainPanel": []}, ["MainPanel"], set(LEAVES)
        while to_see:
            panel = to_see.pop(0)
            while button := self.find_new(panel, ways[panel], pressed):
                pressed.add(button)
                if not self.press(button):
                    continue
                self.wait(0.8)
                self.finish_story()
                self.take_picture(button)
                top = (self.panels() or [panel])[-1]
                if top not in ways and len(ways[panel]) < deepest:
                    ways[top] = ways[panel] + [button]
                    to_see.append(top)
        self.go_home()
        return len(ways)


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("program")
    parser.add_argument("--levels", type=int, default=15)
    parser.add_argument("--seed", type=int, default=1, help="seed for the dangers that the player overlooks")
    parser.add_argument("--pictures", help="folder in which pictures are saved")
    options = parser.parse_args()
    with tempfile.TemporaryDirectory() as data:
        player, won = Player(options, data), 0
        for day, share in DAY_ENDS.items():
            if day > 1:
                player.start(day)
            if day == 1:
                player.game("set PAY_Editor.answers.text 4")
            won = player.play_until(won, round(share * options.levels))
            player.leave(f"Level{won}")
            if day == 2:
                player.play("Elite1")  # a challenge on the map
            screens = player.tour()
            player.press("MainPanel/Right/Race")
            player.wait(1)
            isWon = player.play("Race")
            print(f"day {day}: {'won' if isWon else 'lost'} the race, level {won}, {screens} screens")
            player.end()
    print(*player.errors, sep="\n")
    return bool(player.errors)


if __name__ == "__main__":
    sys.exit(main())
