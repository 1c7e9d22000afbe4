#!/usr/bin/env python3
"""Compares simulate_economy.py with the actual game.

The simulated players play their first days twice: once in the simulation, and once in the game, which pays rewards and
sells items by its own rules. The script prints the results of both. The result of a run and the coins collected on the
road are simulated in both cases.

    tools/live_in_game.py [--minutes 10 30] [--days 3] [--players 9] [--program build/release/runner]
"""
import argparse
import collections
import pathlib
import statistics
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor

import simulate_economy as model
from play_levels import Game

DAY, START = 86400, 1_800_000_060 - 28800  # seconds in a day; one minute after a midnight (UTC)
BEAST_WAIT = 8 * 3600 + 60  # just over the longest wait for a beast, in seconds
GROWING = {"equip": ("EquipManagerV2.attributeList", 850), "pet": ("PetManager.m_PetAttributeArr", 31)}
NO_PLACE = 0  # for purchases that aren't made on a screen


def place(id):  # the console path of an item's upgrade state
    list, first = GROWING[model.ITEMS[id]["tag"]]
    return f"{list}.{id - first}"


class Resident(model.Player):
    """Makes the same decisions as a simulated player, but acts in the game and reads its belongings from there."""

    def __init__(self, program, data, minutes, seed):
        super().__init__(minutes, False, seed)
        self.game, self.isBuying, self.visits = Game(program, data), False, collections.Counter()
        for command in (f"seed {seed}", f"set DateUtil.standsAt {START}", "scene Menu", "step 2"):
            self.game(command)
        for id, count in self.owned.items():  # add what the game doesn't give at its first start
            missing = count - self.game(f"call ItemManager.GetItem [{id}]")["Count"]
            if missing > 0:
                self.game(f"call ItemManager.AddItem [{id}, {missing}]")
        self.look()

    def look(self):
        before = dict(self.owned)
        for item in self.game("call ItemManager.getItems"):
            id, gained = item["itemId"], item["Count"] - before.get(item["itemId"], 0)
            self.owned[id], self.level[id] = item["Count"], max(1, item["Level"])
            if gained > 0:
                self.income[self.day][id] += gained
                if id in model.OWNABLE:
                    self.tell(item["name"])
        for id in filter(self.owned.get, model.OWNABLE):
            kind = model.ITEMS[id]["tag"]
            if kind in GROWING:
                self.stage[id] = self.game(f"get {place(id)}.m_EvoLevel")
            elif kind == "armor":  # the level of the item is the armour's stage
                self.stage[id], self.level[id] = self.level[id], self.game(f"call UIArmorManager.GetArmorLevel [{id}]")

    # ---- Purchases
    def offers(self):
        for offer in super().offers():
            yield offer._replace(buy=lambda offer=offer: self.pay(offer))

    def pay(self, offer):
        self.owned[offer.currency] += offer.cost  # undo the payment, because the game takes the money itself
        purse, self.isBuying = self.owned[offer.currency], True
        offer.buy()
        self.look()
        self.isBuying = False
        if purse - self.owned[offer.currency] != offer.cost:
            print(f"{offer.name or 'an upgrade'}: expected to pay {offer.cost} of item {offer.currency}, but paid "
                  f"{purse - self.owned[offer.currency]}")  # fmt: skip

    def get(self, id, count=1):
        if self.isBuying:
            self.game(f"call PayTools.BuyItem [{id}, {model.ITEMS[id]['price']}, {count}]")
        elif not (id in model.OWNABLE and self.owned[id]):
            self.game(f"call ItemManager.AddItem [{id}, {count}]")
            self.look()

    def grow(self, id):
        level = self.level[id]
        self.game(f"call PayTools.UpgradeItem [{id}, {id * 100 + level}, {level + 1}]")

    def evolve(self, id):
        self.act(id, f"AddEvoLevel [{NO_PLACE}]", f"OnBuyEvoLevel [{id}, {NO_PLACE}]")

    def step(self, id):
        self.act(id, "OnBuyUpgradeCount", f"OnBuyUpgradeCount [{id}, {NO_PLACE}]")

    def act(self, id, growing, armour):
        isGrowing = model.ITEMS[id]["tag"] in GROWING
        self.game(f"call {place(id)}.{growing}" if isGrowing else f"call UIArmorManager.{armour}")

    # ---- Rewards
    def win(self, level, stars):
        goal = model.LEVELS[level - 1]["Star_Condition_Str"].split("#")[stars - 1]
        self.game(f"set ModelLevelManager.curLevelID {level}")
        self.game(f"call ModelLevelManager.gameOverAndGetReward [{goal}]")
        self.look()

    def turn_wheel(self):
        if not self.owned[1801]:
            return
        self.game("call LotteryUI.Show")
        while self.owned[1801]:
            self.game("call LotteryUI.OnClickStartBtn")
            while self.game("get LotteryUI.isRotating"):
                self.game("step 1")
            self.look()
        self.game("call LotteryUI.OnClose")

    def tap_beast(self):
        self.game(f"set DateUtil.standsAt {START + self.day * DAY + self.visits[self.day] * BEAST_WAIT}")
        self.visits[self.day] += 1
        self.game("call KillBeastPanel.Show [300]")
        self.game("step 1")
        for _ in range(self.game("call KillBeastManager.CurBeastHealth")):
            self.game("call KillBeastPanel.OnRedBtnClick")
            self.game("step 0.2")
        self.game("step 12")
        if self.game("get KillBeastPanel.chestIsOpening"):
            self.game("call BeastRewardPanel.OnConfirm")
        self.game("step 3")
        self.game("call KillBeastPanel.OnClose")
        self.game("step 1")
        self.look()


# ---- The report
def live(program, minutes, days, seed):
    with tempfile.TemporaryDirectory() as data:
        real, simulated = Resident(program, data, minutes, seed), model.Player(minutes, False, seed)
        results = []
        for day in range(1, days + 1):
            real.game(f"set DateUtil.standsAt {START + day * DAY}")
            for player in (real, simulated):
                player.live(day)
            results.append([(figure(real), figure(simulated)) for figure in FIGURES.values()])
        real.game.process.stdin.close()
        real.game.process.wait()
        return results


def earned(currency):
    return lambda player: sum(day[currency] for day in player.income.values())


def paid(currency):
    atFirst = {1: 10}.get(currency, 0)
    return lambda player: atFirst + earned(currency)(player) - player.owned[currency]


FIGURES = {
    "levels won": lambda p: p.open - 1,
    "strength": model.Player.strength,
    "items owned": lambda p: sum(p.owned[id] for id in model.OWNABLE),
    "coins earned": earned(2),
    "coins paid": paid(2),
    "diamonds earned": earned(1),
    "diamonds paid": paid(1),
}


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--minutes", type=int, nargs="+", default=[10, 30], help="minutes of play per day")
    parser.add_argument("--days", type=int, default=3)
    parser.add_argument("--players", type=int, default=9)
    project = pathlib.Path(__file__).resolve().parent.parent
    parser.add_argument("--program", default=str(project / "build/release/runner"))
    options = parser.parse_args()
    print("| play per day | day |", " | ".join(FIGURES), "| (in the game / simulated)")
    for minutes in options.minutes:
        with ThreadPoolExecutor(4) as pool:
            jobs = [pool.submit(live, options.program, minutes, options.days, seed) for seed in range(options.players)]
            lives = [job.result() for job in jobs]
        for day in range(options.days):
            pairs = [[statistics.median(life[day][i][side] for life in lives) for side in (0, 1)]
                     for i in range(len(FIGURES))]  # fmt: skip
            print(f"| {minutes} min | {day + 1} |", " | ".join(f"{a:.0f} / {b:.0f}" for a, b in pairs), "|")


if __name__ == "__main__":
    sys.exit(main())
