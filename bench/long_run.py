#!/usr/bin/env python3
"""Simulates an hour of play in a few minutes, to find memory leaks and slow frames.

The hero flies through all levels twice. After each level, he flies along the endless road, and the menu's screens are
opened.

    bench/long_run.py [--minutes 60] [--program build/release/runner]

For each level, the script prints the frame times in ms. It also prints the number of objects and components in the menu
afterwards, and the memory usage in MB. These three numbers must not grow in the second pass, because the first one has
loaded all files.
"""
import argparse
import pathlib
import sys
import tempfile

HERE = pathlib.Path(__file__).resolve().parent.parent
sys.path.insert(0, str(HERE / "tools"))
from play_levels import Game  # noqa: E402

LEVELS = 30
SCREENS = ("RolesPanel", "WeaponUpgradePanel", "PetChoosePanel", "WingsPanel", "RideChoosePanel", "StorePanel",
           "GameLevelsPanel", "DailyLoginPanel", "LotteryPanel", "VipShowPanel")  # fmt: skip


def fly(game, level, seconds):
    """Flies through a level and past its end or, if `level` is None, along the endless road."""
    for command in ("scene Game", "set TutorialManager.skipTotorial true",
                    f"set ModelLevelManager.curLevelID {level or 1}",
                    f"set GameControl.isLevelMode {str(bool(level)).lower()}",
                    "step 8", "call SkillControl.StartFly [1000, 2]", f"step {seconds - 8}"):  # fmt: skip
        game(command)


def visit_menu(game):
    game("scene Menu")
    game("step 2")
    for screen in SCREENS:
        game(f'call UIManager.ShowPanel ["{screen}", 0]')
        game("step 1")
        game(f'call UIManager.HidePanel ["{screen}", true]')
    game("step 2")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--minutes", type=float, default=60)
    parser.add_argument("--program", default=str(HERE / "build/release/runner"))
    options = parser.parse_args()
    visits = 2 * LEVELS
    seconds = options.minutes * 60 / visits
    with tempfile.TemporaryDirectory() as data:
        game = Game(options.program, data)
        for command in ("seed 1", "scene Loader", "step 3"):
            game(command)
        print("levels    median   p99  worst   menu: objects components memory")
        for i in range(visits):
            fly(game, i % LEVELS + 1, 25)
            fly(game, None, max(10, seconds - 29 - len(SCREENS)))
            run = game("stats")
            visit_menu(game)
            menu, frames = game("stats"), run["frameMilliseconds"]
            print(f"{i % LEVELS + 1:6} {frames['median']:9.2f} {frames['p99']:5.2f} {frames['worst']:6.2f} "
                  f"{menu['objects']:14} {menu['components']:10} {menu['memory'] / 1e6:6.1f}", flush=True)
        errors = {line["text"] for line in game("log 100000") if line["level"] == "Error"}
        print(*sorted(errors), sep="\n")
        game("quit")


if __name__ == "__main__":
    main()
