#!/usr/bin/env python3
"""Measures how long each screen takes to open: the CPU time of the call and of the slowest frame after it, in ms.

    bench/screens.py [--scene Menu|Game] [--platform tvbox] [--runs 5] [--program build/release/runner]

The column "first" includes loading the files, and "again" is the time for every later opening. Both are medians over
all runs, without drawing. The slowest screens are printed first. Other processes on the same machine hardly
affect the results.
"""
import argparse
import pathlib
import statistics
import sys
import tempfile

HERE = pathlib.Path(__file__).resolve().parent.parent
sys.path.insert(0, str(HERE / "tools"))
from play_levels import Game  # noqa: E402

NO_SCREENS = ("AlertTip", "Finger")


def cost(game, command):
    def used():
        return int(pathlib.Path(f"/proc/{game.process.pid}/schedstat").read_text().split()[0]) / 1e6

    before = used()
    game(command)
    return used() - before


def opening(game, screen):
    call = cost(game, f'call UIManager.ShowPanel ["{screen}", 0]')
    frames = [cost(game, "step 0.01") for _ in range(10)]
    game(f'call UIManager.HidePanel ["{screen}", true]')
    game("step 0.1")
    return call + max(frames)


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--scene", default="Menu")
    parser.add_argument("--platform", default="desktop")
    parser.add_argument("--runs", type=int, default=5)
    parser.add_argument("--program", default=str(HERE / "build/release/runner"))
    options = parser.parse_args()
    folder = HERE / "content/UI" / ("IPTV" if options.platform == "tvbox" else "")
    prefix = "IPTV/" if options.platform == "tvbox" else ""
    screens = [prefix + file.stem for file in folder.glob("*.xml") if file.stem not in NO_SCREENS]
    times = {screen: [] for screen in screens}
    for _ in range(options.runs):
        with tempfile.TemporaryDirectory() as data:
            game = Game(options.program, data, "--platform", options.platform)
            for command in ("seed 1", f"scene {options.scene}", "step 3"):
                game(command)
            for screen in screens:
                times[screen].append((opening(game, screen), opening(game, screen)))
            game("quit")
    medians = {screen: tuple(map(statistics.median, zip(*runs))) for screen, runs in times.items()}
    print(" first  again")
    for screen, (first, again) in sorted(medians.items(), key=lambda m: -max(m[1])):
        print(f"{first:6.1f} {again:6.1f}  {screen}")


if __name__ == "__main__":
    main()
