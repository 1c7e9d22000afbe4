#!/usr/bin/env python3
"""A player's first three days from the first start on, by touches alone, with the clock moved on between.

    three_days.py PROGRAM [--levels 15] [--seed 2] [--pictures FOLDER]

He plays a level after the other, and dies of what he overlooks. Each day he presses whatever can be pressed, and leaves
each screen as a player would; payments are refused on the first day and granted later.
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
# What the tour must not press.
LEAVES = {"DemoStartPanel/Frame/Start", "ChallengePanel/Start", "ActivityPanel/Start", "MainPanel/Drawer/Exit"}
DAY_ENDS = {1: 0.35, 2: 0.65, 3: 1}  # the share of the levels that he has won by then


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
        assert code == 0, f"it ended with {code}"

    # ---- What he sees and does
    def panels(self):
        return [path.split("/")[-1].removesuffix("(Clone)") for path in self.game("get UIManager.showUIList")]

    def press(self, button):
        panel, _, path = button.partition("/")
        return self.game.tries(f"press Screens/UIPanel/{panel}(Clone)/{path}")

    def wait(self, seconds):
        self.game(f"step {seconds}")

    def look(self, name):
        if self.options.pictures:
            self.game(f"shot {self.options.pictures}/{self.pictures:03}_{name.replace('/', '-')}.png 360 640")
            self.pictures += 1

    def goes_back(self):
        self.game("key Escape down")
        self.wait(0.05)
        self.game("key Escape up")
        self.wait(0.6)

    def listen(self):  # to a story, to its end
        while self.press("StoryPanel/Dark"):
            self.wait(0.3)

    # ---- Levels
    def enter(self, level):
        for _ in range(200):
            if self.game("get Master.GameState") == "Running" and self.panels()[-1:] == ["GameRunPanel"]:
                return
            next((button for button in TO_A_LEVEL if self.press(button.format(level))), None)
            self.wait(0.3)
        raise AssertionError(f"nothing leads into {level}: {self.panels()}")

    def play(self, level):
        """Tells whether it was won."""
        self.enter(level)
        runner = play_levels.Runner(self.game, overlooks=lambda: self.luck.random() < 0.1)
        revives, picture = 0, 10
        while runner.time < 500:
            if self.game("get TutorialManager.isShowUI"):
                self.game("swipe " + self.game("get TutorialManager.showGesture").lower())
            runner.go()
            if runner.time > picture:
                self.look(level)
                picture += 20
            panel = (self.panels() or [""])[-1]
            if panel == "GameResurrectPanel":
                self.wait(1)
                self.look(f"{level}-died")
                self.decide("Revive" if revives < 2 else "Close")
                revives += 1
            elif panel in RESULTS:
                self.wait(3)
                self.look(f"{level}-result")
                isWon = panel == "GameResultPanel" and self.game("get GameResultUI.overMessage.starNumber") > 0
                self.press(f"{panel}/{RESULTS[panel]}")
                self.wait(2)
                return isWon
        raise AssertionError(f"{level} doesn't end: {self.panels()}, {self.game('call RunKeeper.holders []')}")

    def decide(self, button):
        """He has died, and makes his hero stronger first, where whoever is new is pointed to."""
        for step in ("GameResurrectPanel/Upgrade", "RoleUpgradePanel/Frame/Up/Upgrade", "RoleUpgradePanel/Frame/Close"):
            self.press(step)
            self.wait(1)
        assert self.press(f"GameResurrectPanel/{button}"), self.panels()
        self.wait(1)

    def leave(self, level):  # in the middle of it
        self.enter(level)
        for _ in range(20):  # an opening scene comes first
            self.goes_back()
            if "GamePausePanel" in self.panels():
                break
        assert self.press("GamePausePanel/Frame/Continue")
        seen = set()
        for _ in range(60):  # he is counted in again
            self.wait(0.1)
            seen.add(self.game("get Master.GameState"))
            if "Running" in seen: break
        assert "Running" in seen, (seen, self.panels())
        self.goes_back()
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
            self.listen()
            self.goes_back()
            if self.panels() == panels:
                self.wait(3)  # what is shown just now comes first
        raise AssertionError(f"this can't be left: {self.panels()}")

    def come_to(self, way):
        self.go_home()
        for button in way:
            self.press(button)
            self.wait(0.8)
            self.listen()

    def buttons(self, panel):
        start = f"Screens/UIPanel/{panel}(Clone)/"
        return [f"{panel}/{path.removeprefix(start)}" for path in self.game("find Button") if path.startswith(start)]

    def find_new(self, panel, way, pressed):
        """A button that he hasn't pressed yet: the last first, as it may have just appeared."""
        if self.panels()[-1:] != [panel]:
            self.come_to(way)
        buttons = self.buttons(panel) if self.panels()[-1:] == [panel] else []
        return next((b for b in reversed(buttons) if b not in pressed and "Levels/Level" not in b), None)

    def tour(self, deepest=5):
        """Presses whatever he finds, once, and tells how many screens there were."""
        ways, to_see, pressed = {"MainPanel": []}, ["MainPanel"], set(LEAVES)
        while to_see:
            panel = to_see.pop(0)
            while button := self.find_new(panel, ways[panel], pressed):
                pressed.add(button)
                if not self.press(button):
                    continue
                self.wait(0.8)
                self.listen()
                self.look(button)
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
    parser.add_argument("--seed", type=int, default=1, help="for what he overlooks")
    parser.add_argument("--pictures", help="a folder for them")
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
                player.play("Elite1")  # a challenge in the third level
            screens = player.tour()
            player.press("MainPanel/Right/Race")
            player.wait(1)
            isFaster = player.play("Race")
            print(f"day {day}: {'won' if isFaster else 'lost'} the race, level {won}, {screens} screens")
            player.end()
    print(*player.errors, sep="\n")
    return bool(player.errors)


if __name__ == "__main__":
    sys.exit(main())
